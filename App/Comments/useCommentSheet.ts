/*
 * Supplies a comment bar that displays the article's draft but never edits or sends it. A press
 * hands the article and the key of the current screen to the comment sheet, or takes a guest to
 * the sign-in screen. The draft comes from the store, so the bar follows changes made to it
 * elsewhere.
 */
import { hasSsoSession } from '@/Account';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import type { ArticleInputProps, BarArticle } from './ArticleInput';
import { idle } from './CommentBarState';
import { isNoCommentSelector } from './CommentSelectors';
import { CommentSheetActions } from './CommentSheetRedux';
import { type CommentableArticle, getArticleFieldsForComments } from './commentArticle';
import { useDraft } from './useDraft';

/** For photo screens, which have no space for an input. Their comment bar opens the comment sheet. */
export function useCommentSheet(
  article: (BarArticle & CommentableArticle) | undefined,
): Omit<ArticleInputProps, 'article'> {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const { navigate } = useNavigation();
  const { key } = useScreen();
  const isNoComment = useSelector((state) => isNoCommentSelector(state)(article?.articleId));
  const [draft] = useDraft(article?.articleId ?? '');
  const open = (commentable: BarArticle & CommentableArticle) => {
    // The session is read at the time of the press, so the bar needn't render again when it
    // changes. After signing in, a guest has to press again.
    if (hasSsoSession(getState().auth)) dispatch(CommentSheetActions.openComment(commentable, key));
    else navigate('Auth');
  };
  return {
    articleDetailAction: idle,
    draft,
    onChangeDraft() {},
    isNoComment,
    onPressCommentButton: article && getArticleFieldsForComments(article) && (() => open(article)),
    onPressSendButton() {},
    onEndEditing() {},
  };
}
