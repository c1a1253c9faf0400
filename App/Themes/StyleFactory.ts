import { StyleSheet } from 'react-native';
import type { Theme, ThemeName } from './themes';

type NamedStyles = Parameters<typeof StyleSheet.create>[0];

/** A component's styles for each theme. */
export type StyleFactory<Styles> = { getStyle(theme: Theme): Styles };

/**
 * Creates styles that depend on the theme. Use them with `useThemeStyle(styles)`:
 *
 *   const styles = StyleFactory.createStyle(({ colors, style }) => ({
 *     container: { backgroundColor: colors.background },
 *     title: { ...style.h3, textAlign: 'center' },
 *   }));
 */
export const StyleFactory = {
  createStyle<Styles extends NamedStyles>(
    styleCreator: (theme: Theme) => Styles,
  ): StyleFactory<Styles> {
    const sheets: Partial<Record<ThemeName, Styles>> = {};
    return {
      getStyle(theme) {
        sheets[theme.name] ??= StyleSheet.create(styleCreator(theme));
        return sheets[theme.name] as Styles;
      },
    };
  },
};
