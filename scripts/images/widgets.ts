import type { Drawing } from './draw.ts';
import { placeholder } from './illustrations.ts';

/** What the widgets show until their pictures are there. */
export const widgetDrawings = {
  logo_thumbDefault: placeholder(88, 88),
  thumb_serviceEntrance: placeholder(40, 40),
  thumb_promotionEntrance: placeholder(125, 94),
} satisfies Record<string, Drawing>;
