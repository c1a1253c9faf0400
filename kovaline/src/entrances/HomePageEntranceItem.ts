import { fields, flag, list, number, optional, type Parser, text } from '@/Backend/parsers';

const readEntrance = fields({
  id: optional(number, 0),
  title: optional(text, ''),
  description: optional(text, ''),
  image: optional(text, ''),
  /** Where a tap leads; the app decides how. */
  url: optional(text, ''),
  isPopUp: optional(flag, false),
  /** It stays at the head, the others change places. */
  isPinned: optional(flag, false),
  order: optional(number, 0),
});
export type HomePageEntranceItem = Parser.Output<typeof readEntrance>;

export const readEntrances = list(readEntrance);

const readSection = optional(fields({ items: optional(readEntrances, []) }), { items: [] });

/** A page of the site without a section has no entrances of that kind. */
export const readPage = fields({
  data: fields({
    'zabro:main:service_entrance': readSection,
    'zabro:main:promotion_entrance': readSection,
  }),
});
export type EntrancePage = Parser.Output<typeof readPage>['data'];
