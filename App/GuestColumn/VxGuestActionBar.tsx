import { useBookmark } from '@/Bookmarks';
import { DetailActionBar, useCommentBar } from '@/Comments/views';
import { useScreen } from '@/Navigation/useNavigation';
import { getVxGuestShareInfo } from '@/News';
import { getPostCommentArticle, type VxGuestDetail } from './VxGuestDetail';
import type { VxGuestTracking } from './VxGuestTracking';

type Props = { articleId: string; post: VxGuestDetail | undefined; reports: VxGuestTracking };

/** Lets the user comment on, bookmark or share a post. */
export function VxGuestActionBar({ articleId, post, reports }: Props) {
  const { key } = useScreen();
  const bar = useCommentBar(key, post?.hasDetail ? getPostCommentArticle(post) : undefined);
  const { isBookmarked, toggleBookmark } = useBookmark(
    { articleId, articleUrl: post?.url ?? '' },
    reports,
  );
  return (
    <DetailActionBar
      article={post}
      shared={post ? getVxGuestShareInfo(post) : { url: '', message: '' }}
      onPressShare={() => reports.share(post ?? { articleId })}
      isBookmarked={isBookmarked}
      onPressBookmarkButton={post && toggleBookmark}
      {...bar}
      testIdScreenName="vxGuestDetail"
    />
  );
}
