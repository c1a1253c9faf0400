import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { ListLoadingFooter } from '@/Components/Loading/ListLoadingFooter';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useTexts } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import type { Picture } from '@/Platform/pictures';
import { useSelector } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { withCommonParams } from '@/Web';
import { WideButton } from '../WideButton';
import { BalancePanel } from './BalancePanel';
import { PointsRow } from './PointsRow';
import { TransactionRow } from './TransactionRow';
import { usePointsHome } from './usePointsHome';

/** What the member has, what came and went last, and the ways to use it. */
export function MyMembershipPointScreen() {
  const t = useTexts();
  const { navigate } = useNavigation();
  const { isOn, bindPhone, showCode, scan } = usePointsHome();
  const manual = useSelector(({ app }) => app.appConfig.myPointInstructionManual);
  return (
    <View style={styles.screen}>
      <ScrollView>
        <BalancePanel isWaiting={!isOn} onShowCode={showCode} onScan={scan} />
        {manual?.isEnabled && (
          <PointsRow
            icon={Images.articleScore}
            text={t('howToGetMorePoints')}
            onPress={() =>
              navigate('WebView', {
                url: withCommonParams(manual.link),
                title: t('pointUserManual'),
              })
            }
          />
        )}
        {isOn ? <Content onBindPhone={bindPhone} /> : <Loading />}
      </ScrollView>
      <ToastContainer />
    </View>
  );
}

function Content({ onBindPhone }: { onBindPhone: () => void }) {
  const t = useTexts();
  const { navigate } = useNavigation();
  const { fetching, hasError, errorMessage, isPhoneBinded, transactions } = useSelector(
    ({ myMembershipPoint }) => myMembershipPoint,
  );
  if (fetching) return <Loading />;
  if (hasError) return <Notice text={errorMessage || t('errorHappenRetry')} />;
  if (!isPhoneBinded) {
    return (
      <View style={styles.unbound}>
        <Text allowFontScaling={false} style={styles.notice}>
          {t('bindPhoneEnablePoint')}
        </Text>
        <WideButton text={t('bindPhone')} onPress={onBindPhone} />
      </View>
    );
  }
  if (transactions.length === 0) {
    return <Notice icon={Images.icoNoTransaction} text={t('noPointTransaction')} />;
  }
  return (
    <>
      <PointsRow
        icon={Images.articleHistory}
        text={t('transactionRecord')}
        action={t('viewAllTransaction')}
        onPress={() => navigate('TransactionListScreen')}
      />
      {transactions.map((item, at) => (
        // The service may leave out ids; nothing here ever changes its place.
        // biome-ignore lint/suspicious/noArrayIndexKey: see above
        <TransactionRow key={at} item={item} />
      ))}
    </>
  );
}

const Loading = () => (
  <View style={styles.area}>
    <ListLoadingFooter />
  </View>
);

const Notice = ({ icon, text }: { icon?: Picture; text: string }) => (
  <View style={styles.area}>
    {icon !== undefined && <Image source={icon} style={styles.icon} />}
    <Text allowFontScaling={false} style={styles.notice}>
      {text}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    marginBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: '#f3f5f6',
  },
  area: {
    height: Metrics.screenHeight - 350,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: Metrics.spaceHorizontal,
  },
  unbound: { alignItems: 'center', paddingTop: 60 },
  icon: { width: 64, height: 64, marginBottom: Metrics.spaceVertical },
  notice: { ...CommonStyles.display18Guidance, color: Colors.steel3 },
});
