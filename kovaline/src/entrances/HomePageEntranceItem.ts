import { fields, flag, list, number, optional, type Parser, text } from '@/Backend/parsers';

/** An entrance is an image on the home page that links to a service or a promotion. */
const parseEntrance = fields({
  id: optional(number, 0),
  title: optional(text, ''),
  description: optional(text, ''),
  image: optional(text, ''),
  /** The app opens this URL when the user taps the image. */
  url: optional(text, ''),
  isPopUp: optional(flag, false),
  /** Pinned promotions come first. The other promotions are shuffled. */
  isPinned: optional(flag, false),
  order: optional(number, 0),
});
export type HomePageEntranceItem = Parser.Output<typeof parseEntrance>;

export const parseEntrances = list(parseEntrance);

const parseSection = optional(fields({ items: optional(parseEntrances, []) }), { items: [] });

/** Parses the home page's links to services and promotions. A missing section is treated as empty. */
export const parsePage = fields({
  data: fields({
    'zabro:main:service_entrance': parseSection,
    'zabro:main:promotion_entrance': parseSection,
  }),
});
export type EntrancePage = Parser.Output<typeof parsePage>['data'];
