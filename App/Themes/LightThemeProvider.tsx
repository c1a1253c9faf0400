import type { ReactNode } from 'react';
import { ThemeContext } from './ThemeContext';
import { appearanceThemes } from './themes';

/** For screens that stay light in dark mode. */
export const LightThemeProvider = ({ children }: { children: ReactNode }) => (
  <ThemeContext value={appearanceThemes.light}>{children}</ThemeContext>
);
