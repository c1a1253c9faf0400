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

/** A measure of 0 counts as none. */
export function geometryOf({ side, across, ratio, cardParams }: Options) {
  const { cardSmallSide, cardSpace } = cardParams;
  const cardSide = cardParams.cardSide || side * ratio;
  const cardScale = cardSmallSide ? cardSmallSide / across : ratio;
  const gap = (side - cardSide + side * (1 - cardScale)) / 2;
  /** How far a card is drawn towards the current one, for each page between them. */
  const cardTranslate = cardSpace ? gap - cardSpace : gap * 0.8;
  return { cardSide, cardScale, cardTranslate };
}
