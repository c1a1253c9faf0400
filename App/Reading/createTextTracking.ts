import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';

/** An analytics event. Servers read the fields by position, so don't reorder the names in `fields`. */
type EventDefinition = readonly [category: string, action: string, fields: string];

/** The analytics events for one type of text, for example articles. */
type EventTable<Names extends PropertyKey> = Readonly<
  Record<Names | 'view' | 'share' | 'reachShortCut' | 'back', EventDefinition>
>;

type SplitFields<Text extends string> = Text extends `${infer Word} ${infer Rest}`
  ? Word | SplitFields<Rest>
  : Text;

/** The event fields that the caller must pass, because `getSharedFields` doesn't return them. */
type ExtraFields<Fields extends string, SharedFields> = {
  [Field in Exclude<SplitFields<Fields>, keyof SharedFields>]: string | number;
};

/** The fields that may be available before the text has loaded. */
type TextInfo = { articleId: string; mainCategory?: string; title?: string };

type Options<Table, Text, SharedFields> = {
  routeKey: string;
  events: Table;
  /** Returns the fields that all events of a text share. Callers of `report` pass the other fields. */
  getSharedFields: (text: Text | undefined) => SharedFields;
  /** Converts the screen name for the screen view event. By default, the name doesn't change. */
  getViewName?: (screenName: string) => string;
};

/** The name of the last tracked screen view of each open article or post screen. The keys are route keys. */
export const textScreenNames = new Map<string, string>();

/** Returns functions that send the analytics events of a screen with articles or posts. */
export function createTextTracking<
  Table extends EventTable<keyof Table>,
  Text extends TextInfo,
  SharedFields extends Record<string, unknown>,
>({
  routeKey,
  events,
  getSharedFields,
  getViewName = (screenName) => screenName,
}: Options<Table, Text, SharedFields>) {
  let isBackButtonTracked = false;

  function send(
    [category, action, fields]: EventDefinition,
    text: Text | undefined,
    extraFields: object = {},
  ) {
    const values: Record<string, unknown> = { ...getSharedFields(text), ...extraFields };
    const eventFields = fields.split(' ').map((field) => [field, values[field]]);
    Tracker.trackEvent(category, action, toGaPiwikData(Object.fromEntries(eventFields)));
  }

  return {
    report: <Name extends keyof Table & string>(
      name: Name,
      text: Text | undefined,
      extraFields: ExtraFields<Table[Name][2], SharedFields>,
    ) => send(events[name], text, extraFields),
    /** Tracks a screen view. Does nothing if the last tracked view was of the same text. */
    view(text: Text) {
      const { articleId, mainCategory, title } = text;
      const name = [mainCategory, articleId, title].join('/');
      if (!mainCategory || !title || textScreenNames.get(routeKey) === name) return;
      textScreenNames.set(routeKey, name);
      Tracker.trackScreenView(getViewName(name));
      GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, {
        ContentID: articleId,
        ContentType: mainCategory,
        Content: name,
      });
      send(events.view, text);
    },
    share(text: Text) {
      const { articleId, mainCategory = '', title = '' } = text;
      GTMTracker.trackEvent(APP_GTM_EVENT.SHARE, {
        ContentID: articleId,
        ContentType: mainCategory,
        Content: title,
      });
      send(events.share, text);
    },
    /** Tracks that the user has reached the end of the text, where `BackToListingButton` appears. Only sent once. */
    reachShortCut(text: Text) {
      if (!isBackButtonTracked) send(events.reachShortCut, text);
      isBackButtonTracked = true;
    },
    back(text: Text | undefined) {
      isBackButtonTracked = true;
      send(events.back, text);
    },
  };
}
