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
 *   const showActionSheet = useActionSheet();
 *   showActionSheet({ options: [t('share'), t('cancel')], cancelButtonIndex: 1 }, (index) => …);
 */
export function useActionSheet() {
  const { theme, style } = useTheme(styles);
  const { showActionSheetWithOptions } = sheet.useActionSheet();
  return useCallback(
    (options: Options, onChosen: (index?: number) => void) =>
      showActionSheetWithOptions(
        { ...style, userInterfaceStyle: theme.name, ...options },
        onChosen,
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
    // Many options scroll below the phone's clock.
    maxHeight: screenHeight - statusBarHeight - topSafeAreaPadding,
    // Else Android draws its own buttons over the last option.
    paddingBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: colors.background,
  },
}));
