import { type PlainTextKey, t } from '@/I18n/translator';
import type { ScreenOptions } from '@/Navigation/feature';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Colors } from '@/Themes/Colors';

/** For screens that stay light in dark mode. */
export const createHeaderOptions =
  (title?: PlainTextKey, options?: ScreenOptions) => (): ScreenOptions => ({
    ...ApplicationStyles.header.normal,
    title: title && t(title),
    ...options,
  });

/** For results of scanned codes. Without a back button: the user leaves with the button below the result. */
export const createResultHeaderOptions = (title?: PlainTextKey) =>
  createHeaderOptions(title, {
    headerBackVisible: false,
    headerLeft: () => null,
    gestureEnabled: false,
    contentStyle: { backgroundColor: Colors.white },
  });
