/*
 * Draws one page of the carousel: a ticker with hot comments above a card for their article. The
 * carousel hands in the slideshow, which the ticker and the tap handler share, so a tap can find
 * out which comment is on view. Tapping opens the ranking at that comment's `main_id`, while
 * replying passes a sign-in check first. The exported sizes derive from the screen width, and the
 * carousel lays out its pages with them.
 */
import { useCallback } from 'react';
import { Pressable } from 'react-native';
import { useRequireSignIn } from '@/Account';
import { getArticleUrlById } from '@/Backend/webUrls';
import { share } from '@/Components/Share/share';
import { useNavigation } from '@/Navigation/useNavigation';
import { getLargeImageUrl, isPhotoStory, ListType, SHOPPING_GUIDE_CATEGORY } from '@/News';
import { useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { type CommentSlideshow, getEntryAtStep } from './commentSlideshow';
import type { ArticleWithHotComments, HotComment } from './HotComment';
import { HotCommentCard } from './HotCommentCard';
import { startHotReply } from './HotCommentRedux';
import { HotCommentTicker } from './HotCommentTicker';
import type { createHotCommentCarouselTracking } from './HotCommentTracking';

type Props = {
  article: ArticleWithHotComments;
  position: number;
  slideshow: CommentSlideshow;
  tracking: ReturnType<typeof createHotCommentCarouselTracking>;
};

/** A card with an article and, above it, the hot comments of the article. */
export function HotCommentArticleCard({ article, position, slideshow, tracking }: Props) {
  const style = useThemeStyle(styles);
  const { navigate } = useNavigation();
  const { getState } = useStore();
  const requireSignIn = useRequireSignIn();
  const { articleId, title, comments } = article;

  const openRanking = () => {
    // The step is read at the moment of the tap, so this component doesn't have to render again
    // whenever the slideshow advances. If there is no entry at that step, the tap does nothing.
    const shown = getEntryAtStep(slideshow.getStep(), comments);
    if (!shown) return;
    navigate('HotCommentListScreen', {
      listType: ListType.VX_HOT_COMMENT,
      articleId: shown.main_id,
    });
  };
  // Memoized so that the ticker receives the same function until the article or one of the helpers
  // changes.
  const reply = useCallback(
    (hotComment: HotComment) => {
      tracking.clickReply(articleId);
      // A parsed hot comment has no `articleId`, but sending the reply needs one to build the
      // article's URL, so it is added here.
      requireSignIn(startHotReply({ ...hotComment, articleId }));
    },
    [articleId, tracking, requireSignIn],
  );
  return (
    // Not focusable: keyboards and screen readers focus the article card inside, which opens the ranking too.
    <Pressable accessible={false} tabIndex={-1} onPress={openRanking} style={style.card}>
      <HotCommentTicker comments={comments} slideshow={slideshow} onPressReply={reply} />
      <HotCommentCard
        surface="background"
        width={CARD_WIDTH - 2 * PADDING}
        listIndex={position}
        title={title}
        imageUri={getLargeImageUrl(article)}
        isPhotoStory={isPhotoStory(article)}
        imageCount={article.imageCount}
        mainCategory={article.mainCategory}
        tags={article.tags}
        isSponsored={article.isSponsored}
        isFeatured={article.isFeatured}
        isShopArticle={article.mainCategoryId === SHOPPING_GUIDE_CATEGORY}
        onPressItem={() => {
          // The inner card takes the touch, so the outer `onPress` doesn't run for it and the
          // ranking has to be opened from here too.
          tracking.clickNews(article, position);
          openRanking();
        }}
        onShareIconClick={() => {
          tracking.clickShare(article, position);
          const { webHost } = getState().app.appConfig;
          void share({ url: getArticleUrlById(articleId, webHost), message: title });
        }}
      />
    </Pressable>
  );
}

const { screenWidth } = Metrics;
const PADDING = 15;

export const CARD_WIDTH = screenWidth - 80;
/**
 * The last term is the 16:9 thumbnail, computed just as `HotCommentCard` does it, so the two must
 * change together. For a screen width of 400, the card is 320 wide and its content 290, which
 * gives 217 + 49 + 163 = 429.
 */
export const CARD_HEIGHT =
  217 + Math.floor((screenWidth - 4) / 8) + Math.floor((9 * (CARD_WIDTH - 2 * PADDING)) / 16);

const styles = StyleFactory.createStyle(({ colors }) => ({
  card: {
    flex: 1,
    justifyContent: 'space-between',
    paddingVertical: 13,
    paddingHorizontal: PADDING,
    backgroundColor: colors.background,
  },
}));
