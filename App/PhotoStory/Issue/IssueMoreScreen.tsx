/*
 * Shows the articles of an issue block in a news list, with its own background and toast
 * container. The route parameters supply the header title, the shared link and the identifiers
 * that tell the list which block to show.
 */
import { useEffect, useMemo } from 'react';
import { View } from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_TRACK_NAME } from '@/Analytics/trackingTables';
import { useHeader } from '@/Components/Header/useHeader';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useTexts } from '@/I18n/translator';
import { NewsList } from '@/Lists';
import { useIsScreenSeen } from '@/Navigation/useIsScreenSeen';
import { useScreen } from '@/Navigation/useNavigation';
import { ListType } from '@/News';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { IssueShareButton } from './IssueShareButton';

/** All articles of one block of an issue. */
export function IssueMoreScreen() {
  const t = useTexts();
  const style = useThemeStyle(styles);
  const { params } = useScreen<'IssueMore'>();
  // The ID falls back to an empty string when the route has no parameters, while the block fields
  // stay undefined.
  const { issueId = '', blockIndex, blockId, webHost } = params ?? {};
  // A block may have an empty title, so || is used to replace that as well as a missing one.
  const title = params?.title || t('relatedArticles');
  // Passed to the list as isActive, which ties the list's activity to the state of this screen.
  const isSeen = useIsScreenSeen();
  const shareButton = useMemo(
    () => <IssueShareButton issueId={issueId} webHost={webHost} message={title} />,
    [issueId, webHost, title],
  );
  useHeader({ title, right: shareButton });
  // Sent on mount, not when the title or the visibility changes.
  useEffect(() => Tracker.fire(EVT_TRACK_NAME.ISSUE_MORE_SCREEN_VIEW), []);
  return (
    <View style={style.screen}>
      <NewsList
        listType={ListType.ISSUE_MORE}
        categoryId="issue_more"
        categoryName={t('issueMore')}
        issueId={issueId}
        blockIndex={blockIndex}
        blockId={blockId}
        isActive={isSeen}
      />
      <ToastContainer />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
}));
