/*
 * Reads an issue block from the route parameters, sets up a header with a share button and hands
 * the block's identifiers to a list screen. The header title is also the text that gets shared.
 */
import { useEffect, useMemo } from 'react';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_TRACK_NAME } from '@/Analytics/trackingTables';
import { useHeader } from '@/Components/Header/useHeader';
import { useTranslate } from '@/I18n/translator';
import { ListScreen } from '@/Lists';
import { useScreen } from '@/Navigation/useNavigation';
import { ListType } from '@/News';
import { IssueShareButton } from './IssueShareButton';

/** All articles of one block of an issue. */
export function IssueBlockArticlesScreen() {
  const t = useTranslate();
  const { params } = useScreen<'IssueMore'>();
  const { issueId = '', blockIndex, blockId, webHost } = params ?? {};
  // The || operator also replaces an empty title, which ?? would keep.
  const title = params?.title || t('relatedArticles');
  // Memoized so that the header gets the same element until the issue, host or title changes.
  const shareButton = useMemo(
    () => <IssueShareButton issueId={issueId} webHost={webHost} message={title} />,
    [issueId, webHost, title],
  );
  useHeader({ title, right: shareButton });
  useEffect(() => Tracker.fire(EVT_TRACK_NAME.ISSUE_MORE_SCREEN_VIEW), []);
  return (
    <ListScreen
      listType={ListType.ISSUE_MORE}
      categoryId="issue_more"
      categoryName={t('issueMore')}
      issueId={issueId}
      blockIndex={blockIndex}
      blockId={blockId}
    />
  );
}
