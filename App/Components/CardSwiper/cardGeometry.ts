/** The direction in which the cards are swiped. */
export type Axis = 'x' | 'y';

export type CardParams = {
  /** How long a card is along the axis. */
  cardSide?: number;
  /** How large the cards beside the current one are across the axis. */
  cardSmallSide?: number;
  /** How far they are pushed away from it. */
  cardSpace?: number;
};

type Options = {
  /** The length of a page along the axis, and its extent across. */
  side: number;
  across: number;
  ratio: number;
  cardParams: CardParams;
};

export type CardGeometry = ReturnType<typeof geometryOf>;

/** A measure of 0 counts as none. */
export function geometryOf({ side, across, ratio, cardParams }: Options) {
  const { cardSmallSide, cardSpace } = cardParams;
  const cardSide = cardParams.cardSide || side * ratio;
  const cardScale = cardSmallSide ? cardSmallSide / across : ratio;
  const gap = (side - cardSide + side * (1 - cardScale)) / 2;
  return {
    side,
    cardSide,
    /** The size across the axis of a card that is a page or more away from the current place. */
    cardScale,
    /** How far a card is drawn towards that place, for each page between them. */
    cardTranslate: cardSpace ? gap - cardSpace : gap * 0.8,
  };
}
