/*
 * Shows the transaction history as one flat list whose entries are month headers and transactions.
 * The transactions, the paging state and the error come from the `transactionList` slice; this
 * component dispatches page requests and renders the result. Page 1 is requested once points are
 * enabled and again on each pull to refresh. Reaching the end, retrying and reconnecting ask for
 * the slice's `nextPage`. An error fills the screen if there are no entries, and otherwise goes
 * into the list's footer.
 */
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { List } from '@/Components/List/List';
import { PullRefresh } from '@/Components/List/PullRefresh';
import { ListLoadingFooter } from '@/Components/Loading/ListLoadingFooter';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useRetryOnReconnect } from '@/Components/useRetryOnReconnect';
import { useTranslate } from '@/I18n/translator';
import { useSelector, useStore } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Metrics } from '@/Themes/Metrics';
import { groupByMonth, type TransactionListEntry } from './groupByMonth';
import { StatusMessage } from './StatusMessage';
import { TransactionListActions } from './TransactionListRedux';
import { TransactionRow } from './TransactionRow';
import { useRedirectIfPointsDisabled } from './useRedirectIfPointsDisabled';

const PAGE_SIZE = 20;
/** How long the refresh indicator is visible, in milliseconds, even if the transactions load faster or slower. */
const SPINNER_DURATION = 1000;
/** The footer's height is fixed: if the content height changed, the list would request pages in a loop. */
const FOOTER_HEIGHT = 120;

/** All transactions, grouped by month. */
export function TransactionListScreen() {
  const { dispatch, getState } = useStore();
  const isEnabled = useRedirectIfPointsDisabled();
  const { transactions, fetching, hasNext, problem, errorMessage } = useSelector(
    ({ transactionList }) => transactionList,
  );
  // Two transactions from March 2026 and one from December 2025 give five entries: header, row,
  // row, header, row.
  const entries = useMemo(() => groupByMonth(transactions), [transactions]);
  const request = useCallback(
    (page: number) => void dispatch(TransactionListActions.transactionListRequest(page, PAGE_SIZE)),
    [dispatch],
  );
  // Must stay the same function between renders, because the effect below depends on it. A new
  // function each time would request page 1 after every render.
  const load = useCallback(() => request(1), [request]);
  const [refreshing, refresh] = useRefresh(load);
  useEffect(() => {
    if (isEnabled) load();
  }, [isEnabled, load]);

  const loadNext = () => request(getState().transactionList.nextPage);
  useRetryOnReconnect({ isLoading: fetching, problem }, loadNext);
  // The list may call this again before the next render. The flags are therefore read from the
  // store, not from the rendered values, which may be out of date by then.
  const loadMore = () => {
    const { fetching, hasNext } = getState().transactionList;
    if (!fetching && hasNext) loadNext();
  };
  const renderError = (height: number) => (
    <StatusMessage text={errorMessage} height={height} onRetry={loadNext} />
  );
  const footer =
    problem === null ? <ListLoadingFooter isLoading={fetching} /> : renderError(FOOTER_HEIGHT);
  return (
    <View style={styles.screen}>
      {problem !== null && entries.length === 0 ? (
        renderError(Metrics.screenHeight - 200)
      ) : (
        <List
          data={entries}
          renderItem={renderEntry}
          keyExtractor={getEntryKey}
          refreshControl={<PullRefresh refreshing={refreshing} onRefresh={refresh} />}
          onEndReached={loadMore}
          onEndReachedThreshold={1}
          ListFooterComponent={
            hasNext || fetching ? <View style={styles.footer}>{footer}</View> : undefined
          }
        />
      )}
      <ToastContainer />
    </View>
  );
}

function useRefresh(load: () => void) {
  const [refreshing, setRefreshing] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Stops the timer when the screen is removed. Before the first refresh the timer is `undefined`,
  // which `clearTimeout` ignores.
  useEffect(() => () => clearTimeout(timer.current), []);
  const refresh = () => {
    load();
    setRefreshing(true);
    // Without this, an earlier timer would hide the indicator too soon. If the user pulls at 0 ms
    // and again at 600 ms, it now disappears at 1600 ms, not at 1000 ms.
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setRefreshing(false), SPINNER_DURATION);
  };
  return [refreshing, refresh] as const;
}

const getEntryKey = ({ key }: TransactionListEntry) => key;
/**
 * Only transaction entries have an `item` property, so its presence tells the two kinds apart.
 */
const renderEntry = ({ item: entry }: { item: TransactionListEntry }) =>
  'item' in entry ? (
    <TransactionRow item={entry.item} />
  ) : (
    <MonthHeader month={entry.month} year={entry.year} />
  );

/**
 * The year is shown only if it differs from the device's current year. In March 2026, the header
 * for 2025-12 has the year and the one for 2026-02 doesn't.
 */
function MonthHeader({ month, year }: { month: number; year: number }) {
  const t = useTranslate();
  const now = new Date();
  const isThisYear = year === now.getFullYear();
  // `getMonth` counts from 0 but the entries count from 1, so March is 2 + 1 = 3. The year must
  // match too, or March of last year would count as this month.
  const isThisMonth = isThisYear && month === now.getMonth() + 1;
  return (
    <View style={styles.header}>
      <Text allowFontScaling={false} style={styles.month}>
        {isThisMonth ? t('thisMonth') : t('month', { count: month })}
      </Text>
      {!isThisYear && (
        <Text allowFontScaling={false} style={styles.year}>
          ({year})
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    marginBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: '#F1F1F1',
  },
  footer: { height: FOOTER_HEIGHT, justifyContent: 'center' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: 12,
    backgroundColor: Colors.white,
  },
  month: { ...CommonStyles.body06Comment, marginLeft: 2 },
  year: { ...CommonStyles.display16MyDate, marginLeft: 12, color: '#030303', opacity: 0.5 },
});
