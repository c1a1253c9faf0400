import { hasSsoSession } from '@/Account';
import { useNavigation } from '@/Navigation/useNavigation';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { BookmarkActions, type BookmarkParam } from './BookmarkRedux';
import { getIsBookmarked } from './BookmarkSelectors';

type Reports = {
  report(
    name: 'bookmarkAttempt' | 'bookmark' | 'unbookmark',
    about: BookmarkParam,
    own: object,
  ): void;
};

/** State and press handler of a bookmark button. For guests it opens the sign-in screen. */
export function useBookmark(bookmark: BookmarkParam, reports: Reports) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const { navigate } = useNavigation();
  const { articleId, articleUrl } = bookmark;
  const isBookmarked = useSelector((state) => getIsBookmarked(state)(articleId, articleUrl));
  const toggleBookmark = () => {
    if (!hasSsoSession(getState().auth)) {
      reports.report('bookmarkAttempt', bookmark, {});
      navigate('Auth');
    } else if (isBookmarked) {
      dispatch(BookmarkActions.removeBookmarkArticles([bookmark]));
      reports.report('unbookmark', bookmark, {});
    } else {
      dispatch(BookmarkActions.addBookmarkArticles([bookmark]));
      reports.report('bookmarkAttempt', bookmark, {});
      reports.report('bookmark', bookmark, {});
    }
  };
  return { isBookmarked, toggleBookmark };
}
