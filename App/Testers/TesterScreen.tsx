import type { ReactNode } from 'react';
import { FormScreen } from '@/Components/FormScreen';
import { AlwaysLight } from '@/Themes/AlwaysLight';

/** Testers' screens look the same on a dark phone. */
export const TesterScreen = ({ children }: { children: ReactNode }) => (
  <AlwaysLight>
    <FormScreen>{children}</FormScreen>
  </AlwaysLight>
);
