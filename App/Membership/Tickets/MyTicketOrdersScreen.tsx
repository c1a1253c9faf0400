import { useCallback, useLayoutEffect, useMemo, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { UpperShadow } from '@/Components/Header/Shadows';
import { List } from '@/Components/List/List';
import { PullRefresh } from '@/Components/List/PullRefresh';
import { RetryButton } from '@/Components/RetryButton';
import { useRetryOnReconnect } from '@/Components/useRetryOnReconnect';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import { systemFont } from '@/Platform/Display/font';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { LightThemeProvider } from '@/Themes/LightThemeProvider';
import { Metrics } from '@/Themes/Metrics';
import { isTicketExpired, type TicketOrder } from './TicketOrder';
import { TicketOrderRow } from './TicketOrderRow';
import { getTicketOrders, TicketsActions } from './TicketsRedux';

const PAGE_SIZE = 10;

/** The events for which the member holds tickets: those to come first, then those of the past. */
export function MyTicketOrdersScreen() {
  const dispatch = useDispatch();
  const { navigate } = useNavigation();
  const { fetchingTicketsByUser, problem, ticketsByUser } = useSelector(
    ({ ticketing }) => ticketing.tickets,
  );
  const orders = useMemo(() => getTicketOrders(ticketsByUser), [ticketsByUser]);
  // All pages are divided by the same day, also past midnight.
  const [startOfToday] = useState(() => new Date(new Date().setHours(0, 0, 0, 0)).toISOString());

  const fetchPage = useCallback(() => {
    dispatch(TicketsActions.ticketsByUserRequest(startOfToday, PAGE_SIZE));
  }, [dispatch, startOfToday]);
  const resetContent = useCallback(() => {
    dispatch(TicketsActions.resetTicketsByUser());
  }, [dispatch]);
  const refresh = () => {
    resetContent();
    fetchPage();
  };
  // Before the first drawing is seen: it would say that there are no tickets.
  useLayoutEffect(() => {
    fetchPage();
    return resetContent;
  }, [fetchPage, resetContent]);

  const renderOrder = useCallback(
    ({ item }: { item: TicketOrder }) => (
      <TicketOrderRow
        item={item}
        isExpired={isTicketExpired(item)}
        onPressItem={({ sessionId }) => navigate('MyTicketsScreen', { sessionId })}
      />
    ),
    [navigate],
  );

  useRetryOnReconnect({ isLoading: fetchingTicketsByUser, problem }, fetchPage);

  const retryButton = problem !== null && (
    <LightThemeProvider>
      <RetryButton onPress={fetchPage} />
    </LightThemeProvider>
  );
  return (
    <UpperShadow containerStyle={styles.screen}>
      <List
        style={styles.list}
        contentContainerStyle={styles.content}
        data={orders}
        renderItem={renderOrder}
        keyExtractor={getKey}
        ListEmptyComponent={fetchingTicketsByUser ? undefined : retryButton || <NoTickets />}
        ListFooterComponent={orders.length > 0 && retryButton ? retryButton : undefined}
        refreshControl={<PullRefresh refreshing={fetchingTicketsByUser} onRefresh={refresh} />}
        // An empty list is always at its end, and an error that comes or goes below the last order makes
        // a new one: it would ask again at once.
        onEndReached={
          orders.length > 0 && !fetchingTicketsByUser && problem === null ? fetchPage : undefined
        }
        onEndReachedThreshold={0.5}
      />
    </UpperShadow>
  );
}

const getKey = ({ sessionId }: TicketOrder) => sessionId;

function NoTickets() {
  const t = useTranslate();
  return (
    <View style={styles.emptyState}>
      <Image source={Images.iconTicketBlank} />
      <Text allowFontScaling={false} style={styles.emptyStateText}>
        {t('noTicket')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, marginBottom: Metrics.bottomSafeAreaPadding, backgroundColor: '#F1F1F1' },
  list: { flex: 1 },
  content: { flexGrow: 1, paddingBottom: 20 },
  emptyState: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  emptyStateText: {
    ...systemFont,
    marginTop: 10,
    fontSize: 15,
    lineHeight: 20,
    textAlign: 'center',
    color: Colors.steel2,
  },
});
