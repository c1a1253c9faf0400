import type { ComponentType } from 'react';
import type { AppConfig } from '@/Backend/DefaultAppConfig';
import { slot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** What stands between the recommendations besides articles. */
type Carousel = {
  component: ComponentType<{ isOnScreen: boolean }>;
  hasContent: (state: StoreState) => boolean;
};

const kinds = ['promotionEntrance', 'hotComment', 'hotSpot'] as const;
export type CarouselKind = (typeof kinds)[number];

/** The features that have a carousel put it here. */
export const carouselSlot = slot<Partial<Record<CarouselKind, Carousel>>>({});

/** The carousels to show now, by the index of the entry before which they stand. */
export function carouselsAt(appConfig: AppConfig, state: StoreState) {
  const places = new Map<number, CarouselKind[]>();
  for (const kind of kinds) {
    const { isEnabled = false, position = -1 } = appConfig[kind] ?? {};
    if (!isEnabled || !carouselSlot.get()[kind]?.hasContent(state)) continue;
    places.set(position, [...(places.get(position) ?? []), kind]);
  }
  return places;
}
