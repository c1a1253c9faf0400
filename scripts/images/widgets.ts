import type { Drawing } from './draw.ts';
import { placeholder } from './illustrations.ts';

/** Placeholders that the widgets show while their images load. */
export const widgetDrawings = {
  logo_thumbDefault: placeholder(88, 88),
  thumb_serviceEntrance: placeholder(40, 40),
  thumb_promotionEntrance: placeholder(125, 94),
} satisfies Record<string, Drawing>;
