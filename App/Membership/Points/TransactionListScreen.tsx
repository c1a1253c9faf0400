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
import { type Entry, entriesOf } from './months';
import { Notice } from './Notice';
import { TransactionListActions } from './TransactionListRedux';
import { TransactionRow } from './TransactionRow';
import { usePointSystem } from './usePointSystem';

const PAGE = 20;
/** However long the answer takes. */
const SPINNER = 1000;
/** What stands for the next page keeps its height: a list that grows has a new end, and would ask without end. */
const NEXT = 120;

/** All that came and went, month by month. */
export function TransactionListScreen() {
  const { dispatch, getState } = useStore();
  const isOn = usePointSystem();
  const { transactions, fetching, hasNext, problem, errorMessage } = useSelector(
    ({ transactionList }) => transactionList,
  );
  const entries = useMemo(() => entriesOf(transactions), [transactions]);
  const request = useCallback(
    (page: number) => void dispatch(TransactionListActions.transactionListRequest(page, PAGE)),
    [dispatch],
  );
  const load = useCallback(() => request(1), [request]);
  const [refreshing, refresh] = useRefresh(load);
  useEffect(() => {
    if (isOn) load();
  }, [isOn, load]);

  const loadNext = () => request(getState().transactionList.nextPage);
  useRetryOnReconnect({ isLoading: fetching, problem }, loadNext);
  const loadMore = () => {
    const { fetching, hasNext } = getState().transactionList;
    if (!fetching && hasNext) loadNext();
  };
  const failure = (height: number) => (
    <Notice text={errorMessage} height={height} onTryAgain={loadNext} />
  );
  const next = problem === null ? <ListLoadingFooter isLoading={fetching} /> : failure(NEXT);
  return (
    <View style={styles.screen}>
      {problem !== null && entries.length === 0 ? (
        failure(Metrics.screenHeight - 200)
      ) : (
        <List
          data={entries}
          renderItem={renderEntry}
          keyExtractor={keyOf}
          refreshControl={<PullRefresh refreshing={refreshing} onRefresh={refresh} />}
          onEndReached={loadMore}
          onEndReachedThreshold={1}
          ListFooterComponent={
            hasNext || fetching ? <View style={styles.next}>{next}</View> : undefined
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
  useEffect(() => () => clearTimeout(timer.current), []);
  const refresh = () => {
    load();
    setRefreshing(true);
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setRefreshing(false), SPINNER);
  };
  return [refreshing, refresh] as const;
}

const keyOf = ({ key }: Entry) => key;
const renderEntry = ({ item: entry }: { item: Entry }) =>
  'item' in entry ? (
    <TransactionRow item={entry.item} />
  ) : (
    <MonthHeader month={entry.month} year={entry.year} />
  );

function MonthHeader({ month, year }: { month: number; year: number }) {
  const t = useTranslate();
  const now = new Date();
  const isThisYear = year === now.getFullYear();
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
  next: { height: NEXT, justifyContent: 'center' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: 12,
    backgroundColor: Colors.white,
  },
  month: { ...CommonStyles.body06Comment, marginLeft: 2 },
  year: { ...CommonStyles.display16MyDate, marginLeft: 12, color: '#030303', opacity: 0.5 },
});
