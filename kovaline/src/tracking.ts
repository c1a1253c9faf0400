import type { Card } from './cards/CardSet';
import type { HomePageEntranceItem } from './entrances/HomePageEntranceItem';

export const EVT_CATEGORY = {
  KOVALINE: 'kovaline',
  SERVICE_ENTRANCE: 'service_entrance',
  PROMOTION_ENTRANCE: 'promotion_entrance',
} as const;

export const EVT_ACTION = {
  CLICK_SERVICE: 'click_service',
  REACH_SERVICE: 'reach_service',
  CLICK_PROMOTION: 'click_promotion',
  REACH_PROMOTION: 'reach_promotion',
} as const;

type Category = (typeof EVT_CATEGORY)[keyof typeof EVT_CATEGORY];
type Action = (typeof EVT_ACTION)[keyof typeof EVT_ACTION];

export type EntranceEvent = { e_c: Category; e_a: Action; payload: object };
export type CardEvent = { category: Category; action: Action; payload: object };

/** The widgets report nothing themselves: the app adds what it knows of the reader and sends it. */
export type TrackerProps<Event = never> = { onTrackerEvent?: (event: Event) => void };

// The order of the fields is part of the reports.

const commonPayload = ({ id, title, url }: HomePageEntranceItem, position: number) => ({
  ts: now(),
  item_id: String(id),
  item_title: title,
  item_url: url,
  item_order: String(position),
});

export const getPromotionEntranceTrackingPayload = (
  entrance: HomePageEntranceItem,
  position: number,
) => ({ ...commonPayload(entrance, position), item_pinned: String(entrance.isPinned) });

export const getServiceEntranceTrackingPayload = (
  entrance: HomePageEntranceItem,
  position: number,
) => ({ ...commonPayload(entrance, position), display_template: 'row' });

export const constructPayload = (
  { id, title, serviceName, url }: Card,
  itemOrder: string,
  sourceItemId: string,
  sourceItemType: string,
) => ({
  ts: now(),
  item_id: id,
  item_title: title,
  item_type: serviceName,
  item_url: url,
  item_order: itemOrder,
  source_item_type: sourceItemType,
  source_item_id: sourceItemId,
});

const now = () => String(Date.now());
