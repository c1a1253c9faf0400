import { fields, flag, list, number, optional, type Parser, text } from '@/Backend/parsers';

const parseEntrance = fields({
  id: optional(number, 0),
  title: optional(text, ''),
  description: optional(text, ''),
  image: optional(text, ''),
  /** Opened by the app on a tap. */
  url: optional(text, ''),
  isPopUp: optional(flag, false),
  /** Pinned entrances come first and are not shuffled. */
  isPinned: optional(flag, false),
  order: optional(number, 0),
});
export type HomePageEntranceItem = Parser.Output<typeof parseEntrance>;

export const parseEntrances = list(parseEntrance);

const parseSection = optional(fields({ items: optional(parseEntrances, []) }), { items: [] });

/** A missing section has no entrances. */
export const parsePage = fields({
  data: fields({
    'zabro:main:service_entrance': parseSection,
    'zabro:main:promotion_entrance': parseSection,
  }),
});
export type EntrancePage = Parser.Output<typeof parsePage>['data'];
