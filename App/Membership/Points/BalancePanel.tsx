/*
 * Shows the member's points at the top of the points screen. The balance comes from the
 * `myMembershipPoint` slice, while the props carry what the screen knows: whether the config is
 * still missing, whether the user is a member, and what the two icon buttons do. The expiry notice
 * and the transfer buttons appear only when the slice holds values for them. A new request clears
 * those values, so both disappear during a reload.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { useSelector } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { ExpiryNotice } from './ExpiryNotice';

type Props = {
  /** True until the app config has loaded and enabled the point system. */
  isWaitingForConfig: boolean;
  /**
   * False shows "--" instead of a number, because the slice's default balance is 0 and would look
   * like a real one.
   */
  isMember: boolean;
  onShowCode: () => void;
  onScan: () => void;
};

/** The member's balance, with buttons for the QR code, the scanner and transfers. */
export function BalancePanel({ isWaitingForConfig, isMember, onShowCode, onScan }: Props) {
  const t = useTranslate();
  const { fetching, problem, balance, isWhitelisted, expiredPoint, expiredDate } = useSelector(
    ({ myMembershipPoint }) => myMembershipPoint,
  );
  // A missing flag counts as off, so the QR code button appears only if the config enables it
  // explicitly.
  const hasCode = useSelector(({ app }) => app.appConfig.isMyPointQRCodeEnable === true);
  // Both conditions are needed. Before the first request `fetching` is false and `balance` is 0,
  // so `fetching` alone would let a member see 0 while the config is still loading.
  const isLoading = isWaitingForConfig || fetching;
  return (
    <>
      <View style={styles.panel}>
        <View style={styles.top}>
          <Text allowFontScaling={false} style={styles.label}>
            {t('pointBalance')}
          </Text>
          {!isLoading && hasCode && (
            <IconButton
              label={t('userTimeBasedQrCodeScreen')}
              icon={Images.icoQrcodeWhite}
              onPress={onShowCode}
            />
          )}
          {!isLoading && (
            <IconButton label={t('scannerScreen')} icon={Images.icoScannerWhite} onPress={onScan} />
          )}
        </View>
        {isLoading ? (
          <Text allowFontScaling={false} style={styles.loading}>
            {t('loading')}
          </Text>
        ) : (
          // The key makes React replace the "loading" element. React can't update an element that the browser has
          // translated.
          <Text key="balance" allowFontScaling={false} style={styles.unit}>
            {/* Don't show an unknown balance as 0. */}
            <Text style={styles.balance}>{isMember && problem === null ? balance : '--'}</Text>{' '}
            {t('pointBalanceAmount')}
          </Text>
        )}
        {expiredPoint > 0 && <ExpiryNotice points={expiredPoint} date={expiredDate} />}
      </View>
      {isWhitelisted && <TransferButtons />}
    </>
  );
}

/**
 * The button shows only an image, so `label` is the only text that describes it.
 */
const IconButton = (props: { label: string; icon: BundledImage; onPress: () => void }) => (
  <Button label={props.label} onPress={props.onPress} style={styles.iconButton}>
    <Image source={props.icon} style={styles.icon} />
  </Button>
);

/**
 * Rendered only if `isWhitelisted` is true. The slice sets it to null during a request and to
 * false after a failure, so the buttons wait for a successful load.
 */
function TransferButtons() {
  const t = useTranslate();
  const { navigate } = useNavigation();
  // Built during rendering because the texts come from `t`. Each text is also the React key, so
  // the two must differ.
  const buttons = [
    {
      text: t('payPoint'),
      icon: Images.icoScannerDark2,
      onPress: () => navigate('PayPointScreen'),
    },
    {
      text: t('collectPoint'),
      icon: Images.icoScannerDark,
      onPress: () => navigate('CollectPointScreen'),
    },
  ];
  return (
    <View style={styles.transfers}>
      {buttons.map(({ text, icon, onPress }) => (
        <Button key={text} label={text} onPress={onPress} style={styles.transfer}>
          <Image source={icon} style={styles.transferIcon} />
          <Text allowFontScaling={false} style={styles.transferText}>
            {text}
          </Text>
        </Button>
      ))}
    </View>
  );
}

const white = { ...getTypefaceStyle('PingFangSC-Regular'), color: Colors.white };
/**
 * `loading` and `unit` share a line height of 40, and `top` is at least as high as a 32-point
 * icon, so the panel keeps its height when loading ends and the icons appear. The nested `balance`
 * text inherits its colour from `unit`.
 */
const styles = StyleSheet.create({
  panel: {
    minHeight: 89,
    paddingVertical: Metrics.spaceVertical,
    paddingHorizontal: Metrics.spaceHorizontal,
    backgroundColor: Colors.blue500,
  },
  top: { flexDirection: 'row', alignItems: 'center', minHeight: 32 },
  label: { ...white, flex: 1, fontSize: 16 },
  iconButton: { marginLeft: Metrics.spaceVertical },
  icon: { width: 32, height: 32 },
  loading: { ...white, fontSize: 28, lineHeight: 40, fontWeight: 'bold', textAlign: 'center' },
  unit: { ...white, fontSize: 16, lineHeight: 40 },
  balance: { fontSize: 32, fontWeight: 'bold' },
  transfers: { flexDirection: 'row', minHeight: 100, backgroundColor: '#0029be' },
  transfer: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  transferIcon: { width: 48, height: 48 },
  transferText: { ...white, marginTop: 4, fontSize: 16 },
});
