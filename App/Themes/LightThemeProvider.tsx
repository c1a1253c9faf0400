import type { ReactNode } from 'react';
import { ThemeContext } from './ThemeContext';
import { appearanceThemes } from './themes';

/** For what stands on a page that is light in the dark, too. */
export const LightThemeProvider = ({ children }: { children: ReactNode }) => (
  <ThemeContext value={appearanceThemes.light}>{children}</ThemeContext>
);
