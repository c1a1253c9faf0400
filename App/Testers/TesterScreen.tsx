import type { ReactNode } from 'react';
import { FormScreen } from '@/Components/FormScreen';
import { ThemeContext } from '@/Themes/ThemeContext';
import { appearanceThemes } from '@/Themes/themes';

/** Testers' screens look the same on a dark phone. */
export const AlwaysLight = ({ children }: { children: ReactNode }) => (
  <ThemeContext value={appearanceThemes.light}>{children}</ThemeContext>
);

export const TesterScreen = ({ children }: { children: ReactNode }) => (
  <AlwaysLight>
    <FormScreen>{children}</FormScreen>
  </AlwaysLight>
);
