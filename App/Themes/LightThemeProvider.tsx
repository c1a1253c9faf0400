import type { ReactNode } from 'react';
import { ThemeContext } from './ThemeContext';
import { appearanceThemes } from './themes';

/** Renders the children in the light theme, even in dark mode. */
export const LightThemeProvider = ({ children }: { children: ReactNode }) => (
  <ThemeContext value={appearanceThemes.light}>{children}</ThemeContext>
);
