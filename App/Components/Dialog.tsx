import type { ReactNode } from 'react';

export type DialogProps = {
  /** Only for browsers, where a screen reader announces a dialog by its role. `dialog` by default. */
  role?: 'dialog' | 'alertdialog';
  /** Screen reader label. By default the first text in the dialog. */
  label?: string;
  /** True if no other overlay covers this dialog. */
  isOnTop: boolean;
  children: ReactNode;
};

/** Marks the content of an overlay as a dialog for screen readers. Only browsers need this. */
export const Dialog = ({ children }: DialogProps) => children;
