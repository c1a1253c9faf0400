import type { ReactNode } from 'react';
import { Modal } from 'react-native';

type Props = {
  /** Android's back button reaches nothing below. */
  onBack?: () => void;
  children: ReactNode;
};

/** Brings what a screen draws over everything else. */
export const Portal = ({ onBack, children }: Props) => (
  <Modal transparent statusBarTranslucent onRequestClose={onBack}>
    {children}
  </Modal>
);
