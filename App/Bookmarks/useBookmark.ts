/*
 * Connects a bookmark button to the store, the navigation and the caller's tracking. The displayed
 * state comes from a selector, while a press decides between sign-in, removing and adding.
 */
import { hasSsoSession } from '@/Account';
import { useNavigation } from '@/Navigation/useNavigation';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { BookmarkActions, type BookmarkParam } from './BookmarkRedux';
import { getIsBookmarked } from './BookmarkSelectors';

type BookmarkTracking = {
  report(
    name: 'bookmarkAttempt' | 'bookmark' | 'unbookmark',
    bookmark: BookmarkParam,
    extraFields: object,
  ): void;
};

/** Returns the state and the press handler of a bookmark button. If a guest presses it, the sign-in screen opens. */
export function useBookmark(bookmark: BookmarkParam, tracking: BookmarkTracking) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const { navigate } = useNavigation();
  const { articleId, articleUrl } = bookmark;
  const isBookmarked = useSelector((state) => getIsBookmarked(state)(articleId, articleUrl));
  const toggleBookmark = () => {
    // Reads the store at the moment of the press, so a sign-in or logout since the last render
    // counts without this hook subscribing to the session.
    if (!hasSsoSession(getState().auth)) {
      // A guest's press is reported only as an attempt. Adding reports the attempt and then the
      // bookmark, and removing reports just the removal.
      tracking.report('bookmarkAttempt', bookmark, {});
      navigate('Auth');
    } else if (isBookmarked) {
      dispatch(BookmarkActions.removeBookmarkArticles([bookmark]));
      tracking.report('unbookmark', bookmark, {});
    } else {
      dispatch(BookmarkActions.addBookmarkArticles([bookmark]));
      tracking.report('bookmarkAttempt', bookmark, {});
      tracking.report('bookmark', bookmark, {});
    }
  };
  return { isBookmarked, toggleBookmark };
}
