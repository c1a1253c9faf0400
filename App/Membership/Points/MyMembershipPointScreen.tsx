import { ScrollView, StyleSheet, View } from 'react-native';
import { ListLoadingFooter } from '@/Components/Loading/ListLoadingFooter';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useRetryOnReconnect } from '@/Components/useRetryOnReconnect';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import { useSelector } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { withCommonParams } from '@/Web';
import { MembershipPrompt } from '../MembershipPrompt';
import { BalancePanel } from './BalancePanel';
import { Notice } from './Notice';
import { PointsRow } from './PointsRow';
import { TransactionRow } from './TransactionRow';
import { usePointsHome } from './usePointsHome';

/** What the member has, what came and went last, and the ways to use it. */
export function MyMembershipPointScreen() {
  const t = useTranslate();
  const { navigate } = useNavigation();
  const { isOn, offer, load, bindPhone, showCode, scan } = usePointsHome();
  const manual = useSelector(({ app }) => app.appConfig.myPointInstructionManual);
  return (
    <View style={styles.screen}>
      <ScrollView>
        <BalancePanel isWaiting={!isOn} isKnown={!offer} onShowCode={showCode} onScan={scan} />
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
        {isOn ? <Content {...offer} onBindPhone={bindPhone} onTryAgain={load} /> : <Loading />}
      </ScrollView>
      <ToastContainer />
    </View>
  );
}

type ContentProps = {
  /** What to say to who is no member, and on the button for him. */
  text?: string;
  label?: string;
  onBindPhone: () => void;
  onTryAgain: () => void;
};

function Content({ text, label, onBindPhone, onTryAgain }: ContentProps) {
  const t = useTranslate();
  const { navigate } = useNavigation();
  const { fetching, problem, errorMessage, isPhoneBinded, transactions } = useSelector(
    ({ myMembershipPoint }) => myMembershipPoint,
  );
  useRetryOnReconnect({ isLoading: fetching, problem }, onTryAgain);
  if (text && label) return <MembershipPrompt text={text} label={label} accept={onBindPhone} />;
  if (fetching) return <Loading />;
  if (problem !== null) {
    return <Notice text={errorMessage} height={areaHeight} onTryAgain={onTryAgain} />;
  }
  if (!isPhoneBinded) {
    return (
      <MembershipPrompt
        text={t('bindPhoneEnablePoint')}
        label={t('bindPhone')}
        accept={onBindPhone}
      />
    );
  }
  if (transactions.length === 0) {
    return (
      <Notice icon={Images.icoNoTransaction} text={t('noPointTransaction')} height={areaHeight} />
    );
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

/** What the balance above leaves of the screen. */
const areaHeight = Metrics.screenHeight - 350;

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    marginBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: '#f3f5f6',
  },
  area: { height: areaHeight, justifyContent: 'center' },
});
