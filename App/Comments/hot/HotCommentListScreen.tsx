/*
 * Connects the shared `ListScreen` to the hot comment ranking: it supplies the list type, the
 * optional article id from the route, a row renderer and the reply bar as a child. One tracking
 * object, built from the store's `getState`, serves both the header's back button and the rows.
 */
import { useCallback, useMemo } from 'react';
import { useHeader } from '@/Components/Header/useHeader';
import { useTranslate } from '@/I18n/translator';
import { ListScreen, type RowProps } from '@/Lists';
import { useScreen } from '@/Navigation/useNavigation';
import { ListItemType, ListType } from '@/News';
import { useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { HotCommentInput } from './HotCommentInput';
import { HotCommentListItem } from './HotCommentListItem';
import { createHotCommentRankingTracking } from './HotCommentTracking';

/** The ranking of the most discussed articles. */
export function HotCommentListScreen() {
  const t = useTranslate();
  const { params } = useScreen<'HotCommentListScreen'>();
  const { getState } = useStore();
  const tracking = useMemo(() => createHotCommentRankingTracking(getState), [getState]);
  useHeader({ onBack: tracking.tapBack });

  // An entry of another type gives undefined, so this screen draws nothing of its own for it. The
  // callback changes only when `tracking` does, so the list gets the same function on each render.
  const renderRow = useCallback(
    ({ entry, index }: RowProps) =>
      entry.type === ListItemType.HOT_COMMENT_LIST ? (
        <HotCommentListItem {...entry.data} position={index} tracking={tracking} />
      ) : undefined,
    [tracking],
  );
  return (
    <ListScreen
      listType={ListType.VX_HOT_COMMENT}
      articleId={params?.articleId}
      categoryId="hot-comment"
      categoryName={t('hotCommentListScreen')}
      renderRow={renderRow}
      emptyText="emptyHotComment"
    >
      <HotCommentInput bottom={Metrics.bottomSafeAreaPadding} />
    </ListScreen>
  );
}
