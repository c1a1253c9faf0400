import { useCallback, useMemo, useRef } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { useHeader } from '@/Components/Header/useHeader';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { TryAgain } from '@/Components/TryAgain';
import { useTexts } from '@/I18n/translator';
import { getListFromState, NewsList, type NewsListHandle, type RowProps } from '@/Lists';
import { useScreen } from '@/Navigation/useNavigation';
import { ListItemType, ListType } from '@/News';
import { useSelector, useStore } from '@/Store/hooks';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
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
  const { key, params } = useScreen<'HotCommentListScreen'>();
  const newsList = useRef<NewsListHandle>(null);
  const isSeen = useSelector(({ navigation }) => navigation.currentRouteKey === key);
  const list = useSelector((state) => getListFromState(state, { listType }));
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
  const isEmpty = list.listItemInfos.length === 0 && !list.fetching;
  return (
    <View style={style.screen}>
      <View style={style.list}>
        <NewsList
          ref={newsList}
          listType={listType}
          articleId={params?.articleId}
          categoryId="hot-comment"
          categoryName={t('hotCommentListScreen')}
          isActive={isSeen}
          renderRow={renderRow}
        />
        {isEmpty && list.error !== null && (
          <TryAgain
            reason="networkIssue"
            onPress={() => newsList.current?.scrollToTopAndRefresh()}
            style={style.notice}
          />
        )}
        {isEmpty && list.error === null && list.isEndOfList && (
          <View style={style.notice}>
            <Image source={Images.icoBookmarkBlank} style={style.picture} />
            <Text style={style.text}>{t('emptyHotComment')}</Text>
          </View>
        )}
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
  notice: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.background,
  },
  picture: { width: 64, height: 64, tintColor: colors.secondaryText2 },
  text: { ...CommonStyles.display11BlankPageTxt, marginTop: 10 },
}));
