/*
 * Lists the member's ticket orders and loads them page by page. The screen dispatches requests and
 * reads orders, loading state and problem back from the store. First load, scrolling, the retry
 * button and reconnecting all use `fetchPage`, while pulling down clears the list first. Leaving
 * the screen clears the stored orders.
 */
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

/** The events that the member has tickets for: upcoming events first, then past ones. */
export function MyTicketOrdersScreen() {
  const dispatch = useDispatch();
  const { navigate } = useNavigation();
  const { fetchingTicketsByUser, problem, ticketsByUser } = useSelector(
    ({ ticketing }) => ticketing.tickets,
  );
  // Recomputed only when the stored tickets change, so the list gets the same array when just the
  // loading state or problem changes.
  const orders = useMemo(() => getTicketOrders(ticketsByUser), [ticketsByUser]);
  // Sent with each page request. Must stay the same while the list is open, even after midnight.
  const [startOfToday] = useState(() => new Date(new Date().setHours(0, 0, 0, 0)).toISOString());

  // Passes no page number, because the first page, later pages and retries all dispatch the same
  // action.
  const fetchPage = useCallback(() => {
    dispatch(TicketsActions.ticketsByUserRequest(startOfToday, PAGE_SIZE));
  }, [dispatch, startOfToday]);
  const resetContent = useCallback(() => {
    dispatch(TicketsActions.resetTicketsByUser());
  }, [dispatch]);
  // The order matters: a reset after the request could discard the state that the request has just
  // set.
  const refresh = () => {
    resetContent();
    fetchPage();
  };
  // Fetch the first page before the first paint. Otherwise "no tickets" is visible for a moment.
  useLayoutEffect(() => {
    fetchPage();
    // On unmount, clear the orders so that the next visit doesn't begin with old ones.
    return resetContent;
  }, [fetchPage, resetContent]);

  // Expiry is determined when a row renders. An event that ends while the list is idle looks
  // expired only after the next render.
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

  // Retries with `fetchPage` instead of `refresh`, so the orders that are already loaded stay
  // visible.
  useRetryOnReconnect({ isLoading: fetchingTicketsByUser, problem }, fetchPage);

  // False if there is no problem. With an empty list, the button replaces the "no tickets" text;
  // otherwise it appears below the orders. If page 3 fails, for example, the 20 orders from the
  // first two pages stay and the button follows them.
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
        keyExtractor={getOrderKey}
        ListEmptyComponent={fetchingTicketsByUser ? undefined : retryButton || <NoTickets />}
        ListFooterComponent={orders.length > 0 && retryButton ? retryButton : undefined}
        refreshControl={<PullRefresh refreshing={fetchingTicketsByUser} onRefresh={refresh} />}
        // Don't request more pages if the list is empty or an error has occurred: the list would request pages in a
        // loop.
        onEndReached={
          orders.length > 0 && !fetchingTicketsByUser && problem === null ? fetchPage : undefined
        }
        onEndReachedThreshold={0.5}
      />
    </UpperShadow>
  );
}

/**
 * List keys must be unique, so this relies on there being one order per session.
 */
const getOrderKey = ({ sessionId }: TicketOrder) => sessionId;

/**
 * Shown only if nothing is loading, no problem has occurred and the list is empty. It is centered
 * in the whole list area because the content container has `flexGrow: 1`.
 */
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
