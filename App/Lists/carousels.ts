import type { ComponentType } from 'react';
import type { Action } from '@/Store/action';
import { createRegistry } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** What stands between the recommendations besides articles. */
export type Carousel = {
  component: ComponentType<{ isOnScreen: boolean }>;
  hasContent: (state: StoreState) => boolean;
  /** Calls back when its content may have changed, where that is not in the app's store. */
  subscribe?: (listener: () => void) => () => void;
  /** Asks for its content: once at the start, and along with every page of the recommendations. */
  request?: () => Action;
  /** The recommendations begin anew: what it reports once a visit is reported again. A row that is drawn again is none. */
  resetImpressions?: () => void;
};

/** In the order in which they stand where two want one place. */
export const carouselKinds = ['promotionEntrance', 'hotComment', 'hotSpot'] as const;
export type CarouselKind = (typeof carouselKinds)[number];

/** The features that have a carousel add it here. */
export const carousels = createRegistry<Carousel, CarouselKind>();

/** Before which entry each carousel stands that has something to show now. */
export type CarouselPositions = Readonly<Partial<Record<CarouselKind, number>>>;

export function getCarouselPositions(state: StoreState): CarouselPositions {
  const { appConfig } = state.app;
  const shown = carouselKinds.filter(
    (kind) => appConfig[kind]?.isEnabled && carousels.get(kind)?.hasContent(state),
  );
  return Object.fromEntries(shown.map((kind) => [kind, appConfig[kind]?.position]));
}

export function subscribeToCarousels(listener: () => void): () => void {
  const ends = carouselKinds.map((kind) => carousels.get(kind)?.subscribe?.(listener));
  return () => {
    for (const end of ends) end?.();
  };
}

export const getCarouselRequests = (): readonly Action[] =>
  carouselKinds.flatMap((kind) => carousels.get(kind)?.request?.() ?? []);

export function resetCarouselImpressions() {
  for (const kind of carouselKinds) carousels.get(kind)?.resetImpressions?.();
}
