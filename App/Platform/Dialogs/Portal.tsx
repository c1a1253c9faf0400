import type { ReactNode } from 'react';
import { Modal } from 'react-native';

type Props = {
  /** Called for Android's back button, which doesn't reach the screens below. */
  onBack?: () => void;
  children: ReactNode;
};

/** Renders its children on top of the whole app. */
export const Portal = ({ onBack, children }: Props) => (
  <Modal transparent statusBarTranslucent onRequestClose={onBack}>
    {children}
  </Modal>
);
