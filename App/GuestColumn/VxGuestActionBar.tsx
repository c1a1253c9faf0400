/*
 * Connects commenting, bookmarking and sharing of a post to the shared action bar. The bar is
 * rendered even before the post has loaded: the share info is then empty, the bookmark button has
 * no handler and a share event carries only the ID.
 */
import { useBookmark } from '@/Bookmarks';
import { DetailActionBar, useCommentBar } from '@/Comments/views';
import { useScreen } from '@/Navigation/useNavigation';
import { getVxGuestShareInfo } from '@/News';
import type { GuestColumnTracking } from './GuestColumnTracking';
import { convertPostToArticle, type VxGuestDetail } from './VxGuestDetail';

/**
 * `articleId` is separate from `post` because the route supplies it before the post arrives.
 */
type Props = { articleId: string; post: VxGuestDetail | undefined; tracking: GuestColumnTracking };

/** Lets the user comment on, bookmark or share a post. */
export function VxGuestActionBar({ articleId, post, tracking }: Props) {
  const { key } = useScreen();
  // Comments need a post with its detail. A post without it is treated like one that hasn't
  // loaded.
  const bar = useCommentBar(key, post?.hasDetail ? convertPostToArticle(post) : undefined);
  const { isBookmarked, toggleBookmark } = useBookmark(
    { articleId, articleUrl: post?.url ?? '' },
    tracking,
  );
  return (
    <DetailActionBar
      article={post}
      shared={post ? getVxGuestShareInfo(post) : { url: '', message: '' }}
      onPressShare={() => tracking.share(post ?? { articleId })}
      isBookmarked={isBookmarked}
      onPressBookmarkButton={post && toggleBookmark}
      {...bar}
      testIdScreenName="vxGuestDetail"
    />
  );
}
