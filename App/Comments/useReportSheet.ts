/*
 * Turns the bar state `chooseReportType` into an action sheet and stores the answer as the next
 * state: `report` with the chosen reason, or idle. The effect runs for a new action and for a new
 * list of types, so a press made before the reasons are there requests them first, and the sheet
 * opens on the later run.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { getSignOnId } from '@/Account';
import { useActionSheet } from '@/Components/useActionSheet';
import { t } from '@/I18n/translator';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { type ArticleDetailAction, idle } from './ArticleDetailAction';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { isOwnComment } from './isOwnComment';
import { ReportActions } from './ReportRedux';

/** Asks for what a comment is reported. */
export function useReportSheet(screenKey: string, action: ArticleDetailAction) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const showActionSheet = useActionSheet();
  const isOpen = useRef(false);
  /** The press for which the service was asked already. */
  const requestedFor = useRef<ArticleDetailAction>(null);
  const types = useSelector(({ report }) => report.reportCommentTypes);

  const openSheet = useEffectEvent(() => {
    if (action.type !== 'chooseReportType') return;
    const { comment } = action;
    const become = (next: ArticleDetailAction) =>
      dispatch(ArticleDetailActions.setArticleDetailAction(screenKey, next));
    if (isOwnComment(comment, getSignOnId(getState().auth))) return become(idle);
    // The action object itself identifies the press. If the types then change to another empty
    // list, the same press gets past this check and opens a sheet with only the cancel button.
    if (types.length === 0 && requestedFor.current !== action) {
      requestedFor.current = action;
      return void dispatch(ReportActions.getReportCommentTypesRequest());
    }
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
        // Cancel comes after the last reason: with 3 reasons it has index 3, which finds nothing
        // here and makes the bar idle.
        const reportCommentType = types[chosen];
        become(reportCommentType ? { type: 'report', comment, reportCommentType } : idle);
      },
    );
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each press asks, and so do types that have come
  useEffect(() => {
    openSheet();
  }, [action, types]);
}
