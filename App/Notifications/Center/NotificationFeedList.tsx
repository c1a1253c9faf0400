/*
 * Shows the notifications of one feed as a list with section headers, pull to refresh and a
 * sign-in prompt where needed. `useNotificationFeed` owns the data and the actions; the code here
 * only turns its result into views. An entry with an `item` becomes a row, and an entry without
 * one becomes a header. Visible entries are reported back to the hook as the user scrolls.
 */
import { useCallback } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { UpperShadow } from '@/Components/Header/Shadows';
import { List } from '@/Components/List/List';
import { PullRefresh } from '@/Components/List/PullRefresh';
import { RetryButton } from '@/Components/RetryButton';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useTranslate } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { LightThemeProvider } from '@/Themes/LightThemeProvider';
import { Metrics } from '@/Themes/Metrics';
import type { ListEntry, SectionKey } from './listEntries';
import { NotificationRow } from './NotificationRow';
import { SignInPrompt } from './SignInPrompt';
import { type FeedProps, useNotificationFeed } from './useNotificationFeed';

export function NotificationFeedList(props: FeedProps) {
  const {
    entries,
    fetching,
    hasFailed,
    hasLoaded,
    refresh,
    openNotification,
    handleVisibleEntries,
    prompt,
  } = useNotificationFeed(props);
  // Keeps its identity while `openNotification` stays the same. Rows are memoized, so they can
  // skip rendering as long as both the notification and this handler are unchanged.
  const renderEntry = useCallback(
    ({ item: entry }: { item: ListEntry }) =>
      entry.item ? (
        <NotificationRow notification={entry.item} onPress={openNotification} />
      ) : (
        <SectionHeader name={entry.key} />
      ),
    [openNotification],
  );
  // The two empty states exclude each other through `hasFailed`: a failed load offers a retry
  // button, and a successful one without entries shows the placeholder. If a refresh fails while
  // entries exist, they stay visible, because the list uses `ListEmptyComponent` only when it has
  // no data. Retry and pull to refresh call the same `refresh`.
  return (
    <UpperShadow containerStyle={styles.frame}>
      {prompt && <SignInPrompt {...prompt} />}
      {entries.length === 0 && hasLoaded && !hasFailed && <NoNotifications />}
      <List
        style={styles.list}
        data={entries}
        renderItem={renderEntry}
        keyExtractor={getEntryKey}
        ListEmptyComponent={
          hasFailed ? (
            <LightThemeProvider>
              <RetryButton onPress={refresh} />
            </LightThemeProvider>
          ) : undefined
        }
        refreshControl={<PullRefresh refreshing={fetching} onRefresh={refresh} />}
        onViewableItemsChanged={({ viewableItems }) =>
          handleVisibleEntries(viewableItems.map(({ item }): ListEntry => item))
        }
      />
      <ToastContainer />
    </UpperShadow>
  );
}

/**
 * Keys must be unique within the list, across both rows and headers.
 */
const getEntryKey = ({ key }: ListEntry) => key;

/**
 * A header's entry key doubles as the translation key of its text, so renaming a section key also
 * requires a matching translation.
 */
function SectionHeader({ name }: { name: SectionKey }) {
  const t = useTranslate();
  return (
    <View style={styles.header}>
      <Text allowFontScaling={false} style={styles.headerText}>
        {t(name)}
      </Text>
    </View>
  );
}

/** The placeholder for an empty list. It is behind the list, so that the user can still pull to refresh. */
function NoNotifications() {
  // The absolute position in `styles.empty` takes this view out of the layout, so the list still
  // gets the full height of the frame.
  const t = useTranslate();
  return (
    <View style={styles.empty}>
      <Image source={Images.noNotification} style={styles.emptyImage} />
      <Text allowFontScaling={false} style={styles.emptyText}>
        {t('noNotification')}
      </Text>
    </View>
  );
}

/**
 * The frame's bottom margin keeps the list and the toasts above the bottom safe area.
 */
const styles = StyleSheet.create({
  frame: {
    flex: 1,
    marginBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: Colors.grey700,
  },
  list: { flex: 1 },
  header: {
    height: 32,
    paddingVertical: 8,
    paddingHorizontal: 16,
    justifyContent: 'center',
    borderBottomWidth: 1,
    borderBottomColor: Colors.grey600,
    backgroundColor: Colors.light,
  },
  headerText: { ...CommonStyles.p3Dim, color: Colors.grey100 },
  empty: { position: 'absolute', top: 120, left: 0, right: 0, bottom: 0, alignItems: 'center' },
  emptyImage: { width: 154, height: 121 },
  emptyText: { ...CommonStyles.p1Heavy, marginTop: 8, color: Colors.steel2 },
});
