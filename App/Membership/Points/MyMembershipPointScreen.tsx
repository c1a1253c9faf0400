/*
 * Puts the points screen together: the balance panel, an optional link to the manual, and the
 * content below them. `usePointsScreenHandlers` supplies the actions and decides whether the point
 * system is enabled and whether the user needs a prompt. Until it is enabled, the panel and the
 * content both show that they are loading. After that, `PointsContent` picks what to show from the
 * prompt and the `myMembershipPoint` slice.
 */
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
import { PointsRow } from './PointsRow';
import { StatusMessage } from './StatusMessage';
import { TransactionRow } from './TransactionRow';
import { usePointsScreenHandlers } from './usePointsScreenHandlers';

/** The member's balance and latest transactions. */
export function MyMembershipPointScreen() {
  const t = useTranslate();
  const { navigate } = useNavigation();
  // `prompt` is set only for users who aren't members. Its `text` and `label` are spread into
  // `PointsContent`, and its absence is what `BalancePanel` gets as `isMember`.
  const { isEnabled, prompt, load, bindPhone, openQrCode, openScanner } = usePointsScreenHandlers();
  const manual = useSelector(({ app }) => app.appConfig.myPointInstructionManual);
  return (
    <View style={styles.screen}>
      <ScrollView>
        <BalancePanel
          isWaitingForConfig={!isEnabled}
          isMember={!prompt}
          onShowCode={openQrCode}
          onScan={openScanner}
        />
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
        {isEnabled ? (
          <PointsContent {...prompt} onBindPhone={bindPhone} onRetry={load} />
        ) : (
          <LoadingIndicator />
        )}
      </ScrollView>
      <ToastContainer />
    </View>
  );
}

type ContentProps = {
  /** The prompt for users who aren't members, and the label of its button. */
  text?: string;
  /**
   * Needed together with `text`: if either is missing, the user is treated as a member.
   */
  label?: string;
  onBindPhone: () => void;
  onRetry: () => void;
};

/**
 * The order of the checks matters, because `isPhoneBinded` is null during a request and false
 * after a failure. If it were checked first, a member with a bound phone would be asked to bind
 * one while loading or after an error.
 */
function PointsContent({ text, label, onBindPhone, onRetry }: ContentProps) {
  const t = useTranslate();
  const { navigate } = useNavigation();
  const { fetching, problem, errorMessage, isPhoneBinded, transactions } = useSelector(
    ({ myMembershipPoint }) => myMembershipPoint,
  );
  // Must stay above the returns below, since React needs the same hooks to run in every render.
  useRetryOnReconnect({ isLoading: fetching, problem }, onRetry);
  // Comes before the loading and error checks, so a user who isn't a member sees the prompt
  // whatever the state of the request.
  if (text && label) return <MembershipPrompt text={text} label={label} onPress={onBindPhone} />;
  if (fetching) return <LoadingIndicator />;
  if (problem !== null) {
    return <StatusMessage text={errorMessage} height={contentHeight} onRetry={onRetry} />;
  }
  if (!isPhoneBinded) {
    return (
      <MembershipPrompt
        text={t('bindPhoneEnablePoint')}
        label={t('bindPhone')}
        onPress={onBindPhone}
      />
    );
  }
  // Reached only after the checks for loading, errors and the phone, so an empty list here isn't
  // just a list that hasn't loaded.
  if (transactions.length === 0) {
    return (
      <StatusMessage
        icon={Images.icoNoTransaction}
        text={t('noPointTransaction')}
        height={contentHeight}
      />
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
      {transactions.map((item, index) => (
        // The server may omit IDs, and the rows are never reordered.
        // biome-ignore lint/suspicious/noArrayIndexKey: see above
        <TransactionRow key={index} item={item} />
      ))}
    </>
  );
}

/**
 * As high as the messages that may replace it, so the content keeps its height when loading ends
 * without transactions.
 */
const LoadingIndicator = () => (
  <View style={styles.area}>
    <ListLoadingFooter />
  </View>
);

/** The approximate height of the space below the balance panel. */
const contentHeight = Metrics.screenHeight - 350;

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    marginBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: '#f3f5f6',
  },
  area: { height: contentHeight, justifyContent: 'center' },
});
