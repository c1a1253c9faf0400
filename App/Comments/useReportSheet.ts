import { useEffect, useEffectEvent, useRef } from 'react';
import { getAccountId } from '@/Account';
import { useActionSheet } from '@/Components/useActionSheet';
import { t } from '@/I18n/translator';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import type { ArticleDetailAction } from './ArticleDetailAction';
import { ArticleDetailActions } from './ArticleDetailRedux';
import type { CommentRenderObject } from './CommentRenderObject';
import { isOwnComment } from './isOwnComment';
import { ReportActions } from './ReportRedux';

/** Asks for what a comment is reported. */
export function useReportSheet(screenKey: string, action: ArticleDetailAction) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const showActionSheet = useActionSheet();
  const isOpen = useRef(false);
  const types = useSelector(({ report }) => report.reportCommentTypes);

  const ask = useEffectEvent((comment: CommentRenderObject) => {
    const become = (next: ArticleDetailAction) =>
      dispatch(ArticleDetailActions.setArticleDetailAction(screenKey, next));
    if (isOwnComment(comment, getAccountId(getState().auth))) return become({ type: 'idle' });
    // With the answer the effect runs again.
    if (types.length === 0) return dispatch(ReportActions.getReportCommentTypesRequest());
    if (isOpen.current) return;
    isOpen.current = true;
    showActionSheet(
      {
        title: t('reportAbuseComment'),
        options: [...types.map(({ title }) => title), t('cancel')],
        cancelButtonIndex: types.length,
      },
      (chosen = types.length) => {
        isOpen.current = false;
        const reportCommentType = types[chosen];
        become(
          reportCommentType ? { type: 'report', comment, reportCommentType } : { type: 'idle' },
        );
      },
    );
  });
  const comment = action.type === 'chooseReportType' ? action.comment : undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: types that have come open the sheet that waits for them
  useEffect(() => {
    if (comment) ask(comment);
  }, [comment, types]);
}
