import { createContext, useContext } from 'react';
import type { StyleFactory } from './StyleFactory';
import { appearanceThemes, type Theme } from './themes';

export const ThemeContext = createContext<Theme>(appearanceThemes.light);

/** The component's styles in the current appearance: `const style = useThemeStyle(styles)`. */
export const useThemeStyle = <Styles>(factory: StyleFactory<Styles>): Styles =>
  factory.getStyle(useContext(ThemeContext));

/** The current theme, and with a factory the component's styles too. */
export function useTheme(): { theme: Theme };
export function useTheme<Styles>(factory: StyleFactory<Styles>): { theme: Theme; style: Styles };
export function useTheme<Styles>(factory?: StyleFactory<Styles>) {
  const theme = useContext(ThemeContext);
  return { theme, style: factory?.getStyle(theme) };
}
