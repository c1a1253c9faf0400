import { createContext, useContext } from 'react';
import type { StyleFactory } from './StyleFactory';
import { appearanceThemes, type Theme } from './themes';

export const ThemeContext = createContext<Theme>(appearanceThemes.light);

/** Returns the component's styles for the current theme: `const style = useThemeStyle(styles)`. */
export const useThemeStyle = <Styles>(factory: StyleFactory<Styles>): Styles =>
  factory.getStyle(useContext(ThemeContext));

/** Returns the current theme. Also returns the component's styles if you pass a `StyleFactory`. */
export function useTheme(): { theme: Theme };
export function useTheme<Styles>(factory: StyleFactory<Styles>): { theme: Theme; style: Styles };
export function useTheme<Styles>(factory?: StyleFactory<Styles>) {
  const theme = useContext(ThemeContext);
  return { theme, style: factory?.getStyle(theme) };
}
