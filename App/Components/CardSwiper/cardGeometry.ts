/** The direction in which the cards are swiped. */
export type Axis = 'x' | 'y';

export type CardParams = {
  /** The width of a card, or its height if the user swipes vertically. */
  cardSide?: number;
  /** The height of the neighbouring cards, or their width if the user swipes vertically. */
  cardSmallSide?: number;
  /** The distance between the current card and its neighbours. */
  cardSpace?: number;
};

type Options = {
  /** The width of a page, or its height if the user swipes vertically. */
  pageSize: number;
  /** The height of a page, or its width if the user swipes vertically. */
  crossSize: number;
  ratio: number;
  cardParams: CardParams;
};

export type CardGeometry = ReturnType<typeof getCardGeometry>;

/** Computes the size of a card, and the scale and shift of its neighbours. Ignores sizes of 0 in `cardParams`. */
export function getCardGeometry({ pageSize, crossSize, ratio, cardParams }: Options) {
  const { cardSmallSide, cardSpace } = cardParams;
  const cardSide = cardParams.cardSide || pageSize * ratio;
  const cardScale = cardSmallSide ? cardSmallSide / crossSize : ratio;
  const gap = (pageSize - cardSide + pageSize * (1 - cardScale)) / 2;
  return {
    pageSize,
    cardSide,
    /** Scale factor for the height of neighbouring cards, or for their width if the user swipes vertically. */
    cardScale,
    /** In points. Neighbouring cards are moved towards the current card by this distance. */
    cardTranslate: cardSpace ? gap - cardSpace : gap * 0.8,
  };
}
