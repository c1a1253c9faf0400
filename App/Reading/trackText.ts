import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';

/** Category, action, and the names of what is told. Their order is part of the report. */
type EventDefinition = readonly [category: string, action: string, fields: string];

/** Every report of a kind of text. The four are sent for all kinds. */
type EventTable<Names extends PropertyKey> = Readonly<
  Record<Names | 'view' | 'share' | 'reachShortCut' | 'back', EventDefinition>
>;

type SplitFields<Text extends string> = Text extends `${infer Word} ${infer Rest}`
  ? Word | SplitFields<Rest>
  : Text;

/** What a report needs beside the facts that are known of the text and of its reader. */
type ExtraFields<Fields extends string, Facts> = {
  [Field in Exclude<SplitFields<Fields>, keyof Facts>]: string | number;
};

/** As little of a text as a link tells. */
type TextInfo = { articleId: string; mainCategory?: string; title?: string };

type Options<Table, Text, Facts> = {
  routeKey: string;
  reports: Table;
  getFacts: (text: Text | undefined) => Facts;
  /** Under which a screen view is sent. */
  getViewName?: (screenName: string) => string;
};

/** The last screen view of each open text, by the key of its route. */
export const textScreenNames = new Map<string, string>();

/** Reports what the reader does on one screen with a text, or with several. */
export function trackText<
  Table extends EventTable<keyof Table>,
  Text extends TextInfo,
  Facts extends Record<string, unknown>,
>({
  routeKey,
  reports,
  getFacts: factsOf,
  getViewName: viewNameOf = (screenName) => screenName,
}: Options<Table, Text, Facts>) {
  let isBackButtonTracked = false;

  function send(
    [category, action, fields]: EventDefinition,
    text: Text | undefined,
    own: object = {},
  ) {
    const facts: Record<string, unknown> = { ...factsOf(text), ...own };
    const told = fields.split(' ').map((field) => [field, facts[field]]);
    Tracker.trackEvent(category, action, toGaPiwikData(Object.fromEntries(told)));
  }

  return {
    report: <Name extends keyof Table & string>(
      name: Name,
      text: Text | undefined,
      own: ExtraFields<Table[Name][2], Facts>,
    ) => send(reports[name], text, own),
    /** A text is shown. The same name twice in a row is one view. */
    view(text: Text) {
      const { articleId, mainCategory, title } = text;
      const name = [mainCategory, articleId, title].join('/');
      if (!mainCategory || !title || textScreenNames.get(routeKey) === name) return;
      textScreenNames.set(routeKey, name);
      Tracker.trackScreenView(viewNameOf(name));
      GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, {
        ContentID: articleId,
        ContentType: mainCategory,
        Content: name,
      });
      send(reports.view, text);
    },
    share(text: Text) {
      const { articleId, mainCategory = '', title = '' } = text;
      GTMTracker.trackEvent(APP_GTM_EVENT.SHARE, {
        ContentID: articleId,
        ContentType: mainCategory,
        Content: title,
      });
      send(reports.share, text);
    },
    /** The way back to the listing has come into sight: told once, and not to a reader who has turned back. */
    reachShortCut(text: Text) {
      if (!isBackButtonTracked) send(reports.reachShortCut, text);
      isBackButtonTracked = true;
    },
    back(text: Text | undefined) {
      isBackButtonTracked = true;
      send(reports.back, text);
    },
  };
}
