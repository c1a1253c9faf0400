/*
 * Lists related articles as large cards, with a floating button back to the listing where that is
 * possible. A press on a card goes through one shared, throttled handler, which locks the
 * orientation, navigates and then tracks the event. The handler, the render function and the cards
 * are memoized together, so that a new render of the page need not render the cards again.
 */
import { memo, useCallback } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { BackToListingButton } from '@/Components/BackToListingButton';
import { List } from '@/Components/List/List';
import { usePressThrottle } from '@/Components/usePressThrottle';
import { useTranslate } from '@/I18n/translator';
import { useTimeAgo } from '@/I18n/useTimeAgo';
import { ArticleListCard } from '@/Lists';
import { useBackToListing } from '@/Navigation/shortCut';
import { useNavigation } from '@/Navigation/useNavigation';
import {
  type Article,
  getLargeImageUrl,
  getSingleArticleDestination,
  getSmallImageUrl,
  ListItemPressType,
} from '@/News';
import { lockPortrait } from '@/Platform/Display/orientation';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Metrics } from '@/Themes/Metrics';
import { appearanceThemes } from '@/Themes/themes';
import { topInset } from './TopBar';
import type { PageOf } from './ViewerPage';

type Props = { page: PageOf<'related'>; onBackToListing?: () => void };

/** The last page: a list of related articles. */
export function RelatedPage({
  page: { articles, storyRoute = 'PhotoStoryV2' },
  onBackToListing,
}: Props) {
  // May be empty. The button and the extra space at the end of the list both depend on it, so they
  // appear and vanish together.
  const backToListing = useBackToListing();
  const openArticle = useOpenRelatedArticle(storyRoute);
  // Stays the same function until `openArticle` changes, which happens only with a new
  // `throttlePress`, `navigate` or `storyRoute`.
  const renderItem = useCallback(
    ({ item }: { item: Article }) => <RelatedCard article={item} onPress={openArticle} />,
    [openArticle],
  );
  return (
    <View style={styles.page}>
      <List
        data={articles}
        renderItem={renderItem}
        keyExtractor={getArticleId}
        ListHeaderComponent={Header}
        ItemSeparatorComponent={Separator}
        contentContainerStyle={backToListing && styles.listAboveButton}
      />
      {backToListing && (
        <BackToListingButton
          style={styles.backToListing}
          onPress={() => {
            // The caller's callback is optional and runs before the navigation starts.
            onBackToListing?.();
            backToListing();
          }}
        />
      )}
    </View>
  );
}

type Target = (typeof ListItemPressType)['Image' | 'Text'];

/**
 * Returns a handler that takes the article as an argument, so one function can serve all cards.
 */
function useOpenRelatedArticle(storyRoute: 'PhotoStory' | 'PhotoStoryV2') {
  const { navigate } = useNavigation();
  const throttlePress = usePressThrottle();
  // All steps are inside the throttled function, so a press that the throttle drops neither
  // navigates nor counts as a tap.
  return useCallback(
    (article: Article, target: Target) =>
      throttlePress(() => {
        // Requested before `navigate`, so the lock does not wait for the next screen.
        lockPortrait();
        navigate(...getSingleArticleDestination(article, storyRoute));
        Tracker.trackEvent(
          EVT_CATEGORY.ALBUM_VIEW,
          target === ListItemPressType.Text
            ? EVT_ACTION.ALBUM_VIEW_TAP_ARTICLE_BIG_IMAGE_TEXT
            : EVT_ACTION.ALBUM_VIEW_TAP_ARTICLE_BIG_IMAGE_IMAGE,
          toGaPiwikData({ articleId: article.articleId }),
        );
      }),
    [throttlePress, navigate, storyRoute],
  );
}

type CardProps = { article: Article; onPress: (article: Article, target: Target) => void };

/**
 * `memo` compares props by identity, so a card renders again when it gets another `article` object
 * or another `onPress`.
 */
const RelatedCard = memo(({ article, onPress }: CardProps) => {
  // Turns a missing or empty URL into an empty list and not into a list with an empty entry:
  // undefined gives [], and "a.jpg" gives ["a.jpg"].
  const toList = (uri: string | undefined) => (uri ? [uri] : []);
  // `useTimeAgo` is a hook, although it is called among the props. Don't put an early return above
  // this line, as the order of hooks must not change.
  return (
    <View style={styles.row}>
      <ArticleListCard
        displayMode="bigImage"
        title={article.title}
        titleColor={Colors.grey600}
        imageUris={toList(getLargeImageUrl(article))}
        imageThumbnailUrls={toList(getSmallImageUrl(article))}
        showFooter
        isSponsored={article.isSponsored}
        isFeatured={article.isFeatured}
        publishTime={useTimeAgo(article.publishTime)}
        mainCategory={article.mainCategory}
        onPress={(target) => onPress(article, target)}
      />
    </View>
  );
});

function Header() {
  const t = useTranslate();
  return (
    <>
      <Text allowFontScaling={false} style={styles.title}>
        {t('youMayBeInterestedIn')}
      </Text>
      <View style={styles.titleUnderline} />
    </>
  );
}

/**
 * Defined outside the page, like `Header`, so that its identity is stable. A component created
 * during render would be mounted anew each time.
 */
const Separator = () => <View style={styles.separator} />;
/**
 * The ID is the key of the row, so an article must not occur twice in the list.
 */
const getArticleId = ({ articleId }: Article) => articleId;

/**
 * The page starts below the top bar, which lies over it. `backToListing` is positioned absolutely
 * and takes no room in the layout, so `listAboveButton` adds the space that lets the last card
 * scroll up from behind it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, paddingTop: Metrics.actionBarHeight + topInset },
  title: { ...CommonStyles.header09SectionTitleInvert, marginTop: 10, marginLeft: 15 },
  titleUnderline: {
    width: 20,
    height: StyleSheet.hairlineWidth,
    marginTop: 10,
    marginLeft: 15,
    backgroundColor: Colors.steel1,
  },
  row: { paddingVertical: 12 },
  separator: { height: StyleSheet.hairlineWidth, backgroundColor: Colors.steel1 },
  listAboveButton: { paddingBottom: 40 + 2 * Metrics.smallSpace },
  backToListing: {
    position: 'absolute',
    bottom: Metrics.smallSpace,
    alignSelf: 'center',
    backgroundColor: appearanceThemes.dark.colors.highlight,
    opacity: 0.88,
  },
});
