import { useCallback, useMemo } from 'react';
import { View } from 'react-native';
import { useHeader } from '@/Components/Header/useHeader';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useTexts } from '@/I18n/translator';
import { ListNotice, NewsList, type RowProps } from '@/Lists';
import { useIsScreenSeen } from '@/Navigation/useIsScreenSeen';
import { useScreen } from '@/Navigation/useNavigation';
import { ListItemType, ListType } from '@/News';
import { useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { HotCommentInput } from './HotCommentInput';
import { HotCommentListItem } from './HotCommentListItem';
import { trackRanking } from './HotCommentTracking';

const listType = ListType.VX_HOT_COMMENT;

/** The ranking of the articles that readers say the most about. */
export function HotCommentListScreen() {
  const t = useTexts();
  const style = useThemeStyle(styles);
  const { params } = useScreen<'HotCommentListScreen'>();
  const isSeen = useIsScreenSeen();
  const { getState } = useStore();
  const tracking = useMemo(() => trackRanking(getState), [getState]);
  useHeader({ onBack: tracking.tapBack });

  const renderRow = useCallback(
    ({ entry, index }: RowProps) =>
      entry.type === ListItemType.HOT_COMMENT_LIST ? (
        <HotCommentListItem {...entry.data} position={index} tracking={tracking} />
      ) : undefined,
    [tracking],
  );
  return (
    <View style={style.screen}>
      <View style={style.list}>
        <NewsList
          listType={listType}
          articleId={params?.articleId}
          categoryId="hot-comment"
          categoryName={t('hotCommentListScreen')}
          isActive={isSeen}
          renderRow={renderRow}
          emptyNotice={<ListNotice text="emptyHotComment" />}
        />
        <ToastContainer />
      </View>
      <HotCommentInput bottom={Metrics.bottomSafeAreaPadding} />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: {
    flex: 1,
    paddingBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: colors.background,
  },
  list: { flex: 1 },
}));
