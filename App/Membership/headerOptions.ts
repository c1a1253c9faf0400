import { type PlainTextKey, t } from '@/I18n/translator';
import type { ScreenOptions } from '@/Navigation/feature';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Colors } from '@/Themes/Colors';

/** Of pages that stay light in the dark; those of the web follow the reader's choice. */
export const createHeaderOptions =
  (title?: PlainTextKey, options?: ScreenOptions) => (): ScreenOptions => ({
    ...ApplicationStyles.header.normal,
    title: title && t(title),
    ...options,
  });

/** Of what became of a code: the panel below is the only way out. */
export const createResultHeaderOptions = (title?: PlainTextKey) =>
  createHeaderOptions(title, {
    headerBackVisible: false,
    headerLeft: () => null,
    gestureEnabled: false,
    contentStyle: { backgroundColor: Colors.white },
  });
