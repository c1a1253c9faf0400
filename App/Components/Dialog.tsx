import type { ReactNode } from 'react';

export type DialogProps = {
  /** For browsers, where nobody hears of a box that has opened unless it says what it is. */
  role?: 'dialog' | 'alertdialog';
  /** What a screen reader calls it, if not by its first words. */
  label?: string;
  /** It lies over everything now. */
  isOnTop: boolean;
  children: ReactNode;
};

/** What stands in a cover. Phones notice by themselves that it has opened. */
export const Dialog = ({ children }: DialogProps) => children;
