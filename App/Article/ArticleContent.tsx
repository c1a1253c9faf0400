import { useCallback, useDeferredValue, useEffect, useMemo, useRef, useState } from 'react';
import { type FlatListInstance, View } from 'react-native';
import { BlockHostProvider } from '@/Blocks';
import { useCommentRows, useScrollToComments } from '@/Comments';
import { BackToListingButton } from '@/Components/BackToListingButton';
import { List } from '@/Components/List/List';
import { PullRefresh } from '@/Components/List/PullRefresh';
import { createVisibility } from '@/Lists';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { getShortCutInfo, useBackToListing } from '@/Navigation/shortCut';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { ArticleContentType, ListItemPressType } from '@/News';
import { customParamsOf } from '@/Player';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { FloatingArticleReactions } from './ArticleReactions';
import type { RelatedArticle } from './ArticleRedux';
import type { ArticleReports } from './ArticleTracking';
import { type ArticleRow, articleRows, type PageContent } from './articleRows';
import type { KnownArticle } from './useArticle';
import { useReach } from './useReach';

type Props = {
  article: KnownArticle;
  related: readonly RelatedArticle[];
  text: PageContent['text'];
  isSeen: boolean;
  isAlone: boolean;
  reports: ArticleReports;
  onLoad: () => void;
};

/** An article from its picture down to the related ones. */
export function ArticleContent({
  article,
  related,
  text,
  isSeen,
  isAlone,
  reports,
  onLoad,
}: Props) {
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { getState } = useStore();
  const { navigate } = useNavigation();
  const backToListing = useBackToListing();
  const [visibility] = useState(createVisibility);
  useEffect(() => visibility.setSeen(isSeen), [visibility, isSeen]);

  const { articleId } = article;
  const onPressRelated = useCallback<PageContent['onPressRelated']>(
    (at, target) => {
      const isImage = target === ListItemPressType.Image;
      reports.related(isImage ? 'pressRelatedImage' : 'pressRelatedText', article, related, at);
      const next = related[at]?.data;
      if (!next) return;
      if (next.contentType === ArticleContentType.PHOTOSTORY) {
        navigate('PhotoStoryV2', { articleId: next.articleId });
      } else navigate('ArticleDetail', { articleId: next.articleId, isSingleArticle: true });
    },
    [article, related, reports, navigate],
  );
  const hasReactions = useSelector(
    ({ app }) => app.appConfig.isPGCReactionEnable === true && !article.blockReaction,
  );
  const { key, params } = useScreen<'ArticleDetail'>();
  const comments = useCommentRows(key, text === 'whole' ? article : undefined);
  const known = useMemo(
    () =>
      articleRows({
        article,
        related,
        text,
        isAlone,
        hasReactions,
        reports,
        visibility,
        comments: comments.rows,
        onPressRelated,
        onTryAgain: onLoad,
      }),
    [
      article,
      related,
      text,
      isAlone,
      hasReactions,
      reports,
      visibility,
      comments.rows,
      onPressRelated,
      onLoad,
    ],
  );
  // A text that arrives while the reader turns on is drawn between the frames.
  const rows = useDeferredValue(known);

  const [isEndInSight, setEndInSight] = useState(false);
  const [areReactionsReached, setReactionsReached] = useState(false);
  const { reach, startAnew } = useReach({ article, related, rows, reports, onEnd: setEndInSight });
  const list = useRef<FlatListInstance>(null);
  const scrolling = useScrollToComments({
    screenKey: key,
    articleId,
    list,
    first: rows.findIndex(({ section }) => section === 'comments'),
    isSeen,
    isWantedAtFirst: isSeen && params?.isScrollToCommentSection,
  });
  const [refreshing, setRefreshing] = useState(false);
  const refresh = () => {
    startAnew();
    onLoad();
    comments.reload();
    setRefreshing(true);
    setTimeout(() => {
      setRefreshing(false);
      list.current?.scrollToOffset({ offset: 0, animated: true });
    }, 500);
  };

  const host = useMemo(
    () => ({
      articleId,
      isSeen,
      videoParams: customParamsOf({
        articleId,
        channelId: article.mainCategoryId,
        videoChannelId: article.videoChannelId,
        videoId: article.video?.videoId,
      }),
      onLink: (target_url: string) => reports.report('link', article, { target_url }),
      openEmbeddedLink: (link: string) =>
        dispatch(NavigationActions.navigateToDeeplinkScreen(link)),
    }),
    [articleId, isSeen, article, reports, dispatch],
  );
  const [hasShortCut] = useState(() => getShortCutInfo(getState().navigation).isShowShortCut);
  return (
    <View style={style.page}>
      <BlockHostProvider value={host}>
        <List
          ref={list}
          {...scrolling}
          data={rows}
          renderItem={renderRow}
          keyExtractor={keyOf}
          contentContainerStyle={hasShortCut && style.roomForShortCut}
          // Who writes a comment answers or likes another with one tap.
          keyboardShouldPersistTaps="handled"
          // What grows or arrives above the line that is read leaves that line where it is.
          maintainVisibleContentPosition={{ minIndexForVisible: 0 }}
          refreshControl={<PullRefresh refreshing={refreshing} onRefresh={refresh} />}
          onViewableItemsChanged={({ viewableItems }) => {
            const inSight = viewableItems.map(({ index }) => index ?? 0);
            visibility.update(inSight);
            reach(inSight);
            const reactionsAt = rows.findIndex(({ section }) => section === 'reactions');
            setReactionsReached((inSight.at(-1) ?? 0) >= reactionsAt);
          }}
        />
      </BlockHostProvider>
      {hasReactions && text === 'whole' && !areReactionsReached && (
        <FloatingArticleReactions article={article} reports={reports} style={style.reactions} />
      )}
      {hasShortCut && isEndInSight && (
        <BackToListingButton
          style={style.shortCut}
          onPress={() => {
            reports.report('backToListing', article, {});
            backToListing();
          }}
        />
      )}
    </View>
  );
}

const renderRow = ({ item }: { item: ArticleRow }) => item.element;
const keyOf = ({ section, at, element }: ArticleRow) => `${section}-${element.key ?? at}`;

const styles = StyleFactory.createStyle(({ colors }) => ({
  page: { flex: 1, backgroundColor: colors.background },
  roomForShortCut: { paddingBottom: 50 },
  reactions: { position: 'absolute', bottom: 24, right: 12 },
  shortCut: { position: 'absolute', bottom: 5, alignSelf: 'center' },
}));
