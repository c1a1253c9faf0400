import { useEffect, useEffectEvent, useRef } from 'react';
import { getSsoAccountId } from '@/Account';
import { useActionSheet } from '@/Components/useActionSheet';
import { t } from '@/I18n/translator';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { type CommentBarState, idle } from './CommentBarState';
import { isOwnComment } from './isOwnComment';
import { ReportActions } from './ReportRedux';

/** Opens an action sheet with the reasons when the user reports a comment. */
export function useReportCommentSheet(screenKey: string, barState: CommentBarState) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const showActionSheet = useActionSheet();
  const isOpenRef = useRef(false);
  /** Each tap on a report button creates a new bar state, so the app requests the reasons once per tap. */
  const requestedForRef = useRef<CommentBarState>(null);
  const types = useSelector(({ report }) => report.reportCommentTypes);

  const openSheet = useEffectEvent(() => {
    if (barState.type !== 'chooseReportType') return;
    const { comment } = barState;
    const setAction = (nextAction: CommentBarState) =>
      dispatch(ArticleDetailActions.setArticleDetailAction(screenKey, nextAction));
    if (isOwnComment(comment, getSsoAccountId(getState().auth))) return setAction(idle);
    if (types.length === 0 && requestedForRef.current !== barState) {
      requestedForRef.current = barState;
      return void dispatch(ReportActions.getReportCommentTypesRequest());
    }
    if (isOpenRef.current) return;
    isOpenRef.current = true;
    showActionSheet(
      {
        title: t('reportAbuseComment'),
        options: [...types.map(({ title }) => title), t('cancel')],
        cancelButtonIndex: types.length,
      },
      (chosenIndex = types.length) => {
        isOpenRef.current = false;
        const reportCommentType = types[chosenIndex];
        setAction(reportCommentType ? { type: 'report', comment, reportCommentType } : idle);
      },
    );
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each tap and when the reasons have loaded
  useEffect(() => {
    openSheet();
  }, [barState, types]);
}
