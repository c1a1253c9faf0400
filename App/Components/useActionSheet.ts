import { useCallback } from 'react';
import * as sheet from '@/Platform/Dialogs/actionSheet';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme } from '@/Themes/ThemeContext';

type Options = {
  options: string[];
  title?: string;
  message?: string;
  cancelButtonIndex?: number;
  destructiveButtonIndex?: number;
};

/**
 * Returns a function that opens an action sheet:
 *
 *   const showActionSheet = useActionSheet();
 *   showActionSheet({ options: [t('share'), t('cancel')], cancelButtonIndex: 1 }, (index) => …);
 */
export function useActionSheet() {
  const { theme, style } = useTheme(styles);
  const { showActionSheetWithOptions } = sheet.useActionSheet();
  return useCallback(
    (options: Options, onSelect: (index?: number) => void) =>
      showActionSheetWithOptions(
        { ...style, userInterfaceStyle: theme.name, ...options },
        onSelect,
      ),
    [style, theme, showActionSheetWithOptions],
  );
}

const { screenHeight, statusBarHeight, topSafeAreaPadding } = Metrics;

const styles = StyleFactory.createStyle(({ colors }) => ({
  textStyle: { color: colors.primaryText },
  titleTextStyle: { color: colors.primaryText },
  messageTextStyle: { color: colors.secondaryText },
  containerStyle: {
    // Keeps the status bar visible. A long list of options scrolls.
    maxHeight: screenHeight - statusBarHeight - topSafeAreaPadding,
    // Keeps the last option above Android's navigation bar.
    paddingBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: colors.background,
  },
}));
