/*
 * Shows the promoted articles as a row of cards to swipe through, below a title image that depends
 * on the Chinese script in use. A single slideshow object serves all the cards: the timer here
 * advances it, and each card reads its current step. The timer depends on whether the carousel is
 * in view, whether its screen is showing and whether a reply is open.
 */
import { useCallback, useMemo, useState } from 'react';
import { View } from 'react-native';
import { CardSwiper } from '@/Components/CardSwiper/CardSwiper';
import { InView } from '@/Components/InView';
import { useAutoAdvance } from '@/Components/useAutoAdvance';
import { useIsTraditionalChinese } from '@/I18n/useIsTraditionalChinese';
import { ItemSeparator } from '@/Lists';
import { useSelector, useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedImage } from '@/Themes/ThemedImage';
import { ThemeImages } from '@/Themes/ThemeImages';
import { createCommentSlideshow, SWITCH_INTERVAL } from './commentSlideshow';
import type { ArticleWithHotComments } from './HotComment';
import { CARD_HEIGHT, CARD_WIDTH, HotCommentArticleCard } from './HotCommentArticleCard';
import { createHotCommentCarouselTracking } from './HotCommentTracking';

/** A carousel of articles with their hot comments. It appears between the recommended articles. */
export function HotCommentCarousel({ isOnScreen }: { isOnScreen: boolean }) {
  const style = useThemeStyle(styles);
  const isTraditional = useIsTraditionalChinese();
  const articles = useSelector(({ hotComment }) => hotComment.promotionEntrances);
  const { getState } = useStore();
  // Takes `getState` and not a piece of state, so the tracking object stays the same when the
  // store changes, and so does `renderArticleCard`.
  const tracking = useMemo(() => createHotCommentCarouselTracking(getState), [getState]);

  // The action is not `idle` while the reply bar is open. This stops the timer, so it doesn't move
  // on to another comment while the user is answering one. Closing the bar sets `idle` again and
  // the timer may resume.
  const isReplying = useSelector(({ hotComment }) => hotComment.hotCommentAction.type !== 'idle');
  const [isInView, setIsInView] = useState(false);
  // React calls the initializer on the first render only, so the slideshow keeps its step through
  // later renders.
  const [slideshow] = useState(createCommentSlideshow);
  // `showNext` is passed without its object, so it must not rely on `this`.
  useAutoAdvance(isInView && isOnScreen && !isReplying, SWITCH_INTERVAL, slideshow.showNext);

  const renderArticleCard = useCallback(
    (article: ArticleWithHotComments, position: number) => (
      <HotCommentArticleCard
        article={article}
        position={position}
        slideshow={slideshow}
        tracking={tracking}
      />
    ),
    [slideshow, tracking],
  );
  // Has to stay below the hooks, because React needs the same hooks in each render, also when the
  // list changes from empty to filled.
  if (articles.length === 0) return null;
  return (
    <>
      <InView isActive={isOnScreen} onChange={setIsInView} style={style.carousel}>
        <View style={style.titleBar}>
          <ThemedImage
            source={
              isTraditional ? ThemeImages.hotCommentTitleImgTra : ThemeImages.hotCommentTitleImg
            }
            style={style.title}
          />
        </View>
        <CardSwiper
          dataSource={articles}
          width={screenWidth}
          height={CARD_HEIGHT}
          cardParams={cardParams}
          renderRow={renderArticleCard}
          onDidChange={({ articleId }, at, previous) =>
            tracking.swipe(articleId, at, previous, articles.length - 1)
          }
          style={style.cards}
        />
      </InView>
      <ItemSeparator />
    </>
  );
}

const { screenWidth } = Metrics;

/**
 * Follows from the exported card size: on a screen 400 wide, `cardSide` is 320 and `cardSmallSide`
 * is 0.9 × 429 = 386.1.
 */
const cardParams = { cardSide: CARD_WIDTH, cardSmallSide: 0.9 * CARD_HEIGHT, cardSpace: -4 };

const styles = StyleFactory.createStyle(({ colors }) => ({
  carousel: { backgroundColor: colors.foreground },
  titleBar: {
    height: 47,
    marginTop: 12,
    marginHorizontal: 7,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.background,
  },
  title: { width: 215, height: 25 },
  cards: { paddingVertical: 12 },
}));
