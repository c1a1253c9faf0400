import type { Drawing } from './draw.ts';
import { createPlaceholder } from './illustrations.ts';

/** Placeholders that the widgets show while their images load. */
export const widgetDrawings = {
  logo_thumbDefault: createPlaceholder(88, 88),
  thumb_serviceEntrance: createPlaceholder(40, 40),
  thumb_promotionEntrance: createPlaceholder(125, 94),
} satisfies Record<string, Drawing>;
