import { type PlainTextKey, t } from '@/I18n/translator';
import type { ScreenOptions } from '@/Navigation/feature';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Colors } from '@/Themes/Colors';

/** Creates the header options of screens that stay light in dark mode. */
export const createHeaderOptions =
  (title?: PlainTextKey, options?: ScreenOptions) => (): ScreenOptions => ({
    ...ApplicationStyles.header.normal,
    title: title && t(title),
    ...options,
  });

/**
 * Creates the header options of screens with the result of a scan. They have no back button, because the button below
 * the result closes them.
 */
export const createResultHeaderOptions = (title?: PlainTextKey) =>
  createHeaderOptions(title, {
    headerBackVisible: false,
    headerLeft: () => null,
    gestureEnabled: false,
    contentStyle: { backgroundColor: Colors.white },
  });
