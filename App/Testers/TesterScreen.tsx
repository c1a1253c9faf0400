import type { ReactNode } from 'react';
import { FormScreen } from '@/Components/FormScreen';
import { LightThemeProvider } from '@/Themes/LightThemeProvider';

/** The layout of screens for testers. It is light in dark mode, too. */
export const TesterScreen = ({ children }: { children: ReactNode }) => (
  <LightThemeProvider>
    <FormScreen>{children}</FormScreen>
  </LightThemeProvider>
);
