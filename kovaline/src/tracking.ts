/*
 * Defines the analytics events of the widgets and builds their payloads. The widgets combine a
 * category, an action and a payload, and hand the event to `onTrackerEvent`. Numbers and booleans
 * are turned into strings on the way, so position 0 is sent as "0".
 */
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

/**
 * Derived from the values above, so a new entry there is accepted in events without another
 * change.
 */
type Category = (typeof EVT_CATEGORY)[keyof typeof EVT_CATEGORY];
type Action = (typeof EVT_ACTION)[keyof typeof EVT_ACTION];

/**
 * Entrances and cards use different field names for the category and the action, so the two event
 * types can't replace each other.
 */
export type EntranceEvent = { e_c: Category; e_a: Action; payload: object };
export type CardEvent = { category: Category; action: Action; payload: object };

/** Widgets pass their analytics events to the app, which adds user data and sends the events. */
export type TrackerProps<Event = never> = { onTrackerEvent?: (event: Event) => void };

// Keep the order of the fields in these payloads, because analytics reports depend on it.

const getEntranceTrackingPayload = (
  { id, title, url }: HomePageEntranceItem,
  position: number,
) => ({
  ts: getCurrentTimestamp(),
  item_id: String(id),
  item_title: title,
  item_url: url,
  item_order: String(position),
});

/**
 * The shared fields are spread first, so `item_pinned` stays last.
 */
export const getPromotionEntranceTrackingPayload = (
  entrance: HomePageEntranceItem,
  position: number,
) => ({
  ...getEntranceTrackingPayload(entrance, position),
  item_pinned: String(entrance.isPinned),
});

export const getServiceEntranceTrackingPayload = (
  entrance: HomePageEntranceItem,
  position: number,
) => ({ ...getEntranceTrackingPayload(entrance, position), display_template: 'row' });

/**
 * The type of the source comes before its ID in the payload, but after it in the parameters. Both
 * are strings, so the compiler doesn't notice swapped arguments.
 */
export const constructPayload = (
  { id, title, serviceName, url }: Card,
  itemOrder: string,
  sourceItemId: string,
  sourceItemType: string,
) => ({
  ts: getCurrentTimestamp(),
  item_id: id,
  item_title: title,
  item_type: serviceName,
  item_url: url,
  item_order: itemOrder,
  source_item_type: sourceItemType,
  source_item_id: sourceItemId,
});

/**
 * Milliseconds since 1970 as a string, taken when the payload is built.
 */
const getCurrentTimestamp = () => String(Date.now());
