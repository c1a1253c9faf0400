import type { ReactNode } from 'react';
import { FormScreen } from '@/Components/FormScreen';
import { LightThemeProvider } from '@/Themes/LightThemeProvider';

/** Testers' screens look the same on a dark phone. */
export const TesterScreen = ({ children }: { children: ReactNode }) => (
  <LightThemeProvider>
    <FormScreen>{children}</FormScreen>
  </LightThemeProvider>
);
