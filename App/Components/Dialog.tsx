import type { ReactNode } from 'react';

export type DialogProps = {
  /** The role that screen readers announce. Only browsers use it. `dialog` by default. */
  role?: 'dialog' | 'alertdialog';
  /** Screen reader label. By default the first text in the dialog. */
  label?: string;
  /** True if no other overlay covers this dialog. */
  isOnTop: boolean;
  children: ReactNode;
};

/** Marks its children as a dialog for screen readers in browsers. Does nothing on phones. */
export const Dialog = ({ children }: DialogProps) => children;
