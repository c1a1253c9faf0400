import type { ReactNode } from 'react';

export type DialogProps = {
  /** Only for browsers, where a screen reader announces a dialog by its role. `dialog` by default. */
  role?: 'dialog' | 'alertdialog';
  /** Screen reader label. By default the first text in the dialog. */
  label?: string;
  /** No other overlay covers this dialog. */
  isOnTop: boolean;
  children: ReactNode;
};

/** The content of an overlay. Phones announce a new dialog by themselves. */
export const Dialog = ({ children }: DialogProps) => children;
