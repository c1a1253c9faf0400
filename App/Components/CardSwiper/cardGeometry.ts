/** The direction in which the cards are swiped. */
export type Axis = 'x' | 'y';

export type CardParams = {
  /** The size of a card along the swipe axis. */
  cardSide?: number;
  /** The size of the neighbouring cards across the swipe axis: their height if the user swipes sideways. */
  cardSmallSide?: number;
  /** The distance between the current card and its neighbours. */
  cardSpace?: number;
};

type Options = {
  /** The size of a page along the swipe axis. */
  pageSize: number;
  /** The size of a page across the swipe axis. */
  crossSize: number;
  ratio: number;
  cardParams: CardParams;
};

export type CardGeometry = ReturnType<typeof getCardGeometry>;

/** Computes the size and the animation of the cards. A size of 0 counts as not set. */
export function getCardGeometry({ pageSize, crossSize, ratio, cardParams }: Options) {
  const { cardSmallSide, cardSpace } = cardParams;
  const cardSide = cardParams.cardSide || pageSize * ratio;
  const cardScale = cardSmallSide ? cardSmallSide / crossSize : ratio;
  const gap = (pageSize - cardSide + pageSize * (1 - cardScale)) / 2;
  return {
    pageSize,
    cardSide,
    /** Neighbouring cards are scaled by this factor across the swipe axis. */
    cardScale,
    /** In points. Neighbouring cards are moved towards the current card by this distance. */
    cardTranslate: cardSpace ? gap - cardSpace : gap * 0.8,
  };
}
