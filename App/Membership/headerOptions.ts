import { type PlainTextKey, t } from '@/I18n/translator';
import type { ScreenOptions } from '@/Navigation/feature';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Colors } from '@/Themes/Colors';

/** Creates the header options of screens that have light colors in dark mode too. */
export const createHeaderOptions =
  (title?: PlainTextKey, options?: ScreenOptions) => (): ScreenOptions => ({
    ...ApplicationStyles.header.normal,
    title: title && t(title),
    ...options,
  });

/** Creates the header options of scan results. The user closes these screens with the button below the result. */
export const createResultHeaderOptions = (title?: PlainTextKey) =>
  createHeaderOptions(title, {
    headerBackVisible: false,
    headerLeft: () => null,
    gestureEnabled: false,
    contentStyle: { backgroundColor: Colors.white },
  });
