import type { ComponentType } from 'react';
import type { Action } from '@/Store/action';
import { createRegistry } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** A carousel between the articles of the recommendations. */
export type Carousel = {
  component: ComponentType<{ isOnScreen: boolean }>;
  hasContent: (state: StoreState) => boolean;
  /** Calls `listener` when the content may have changed. Only needed for content that is not in the Redux store. */
  subscribe?: (listener: () => void) => () => void;
  /** Returns the action that requests the content, at launch and with every page of the recommendations. */
  request?: () => Action;
  /** Called when the recommendations reload. The carousel then has to track its impressions again. */
  resetImpressions?: () => void;
};

/** All kinds of carousels. If several have the same position in the list, they are displayed in this order. */
export const carouselKinds = ['promotionEntrance', 'hotComment', 'hotSpot'] as const;
export type CarouselKind = (typeof carouselKinds)[number];

/** Features register their carousels here. */
export const carousels = createRegistry<Carousel, CarouselKind>();

/** Maps each carousel that has content to its position: the index of the entry below the carousel. */
export type CarouselPositions = Readonly<Partial<Record<CarouselKind, number>>>;

export function getCarouselInsertionIndexes(state: StoreState): CarouselPositions {
  const { appConfig } = state.app;
  const shown = carouselKinds.filter(
    (kind) => appConfig[kind]?.isEnabled && carousels.get(kind)?.hasContent(state),
  );
  return Object.fromEntries(shown.map((kind) => [kind, appConfig[kind]?.position]));
}

export function subscribeToCarouselContent(listener: () => void): () => void {
  const unsubscribes = carouselKinds.map((kind) => carousels.get(kind)?.subscribe?.(listener));
  return () => {
    for (const unsubscribe of unsubscribes) unsubscribe?.();
  };
}

export const getCarouselRequestActions = (): readonly Action[] =>
  carouselKinds.flatMap((kind) => carousels.get(kind)?.request?.() ?? []);

export function resetCarouselImpressions() {
  for (const kind of carouselKinds) carousels.get(kind)?.resetImpressions?.();
}
