import type { ReactNode } from 'react';
import { Modal } from 'react-native';

type Props = {
  /** Called when the user presses Android's back button. The handlers of covered screens are not called. */
  onBack?: () => void;
  children: ReactNode;
};

/** Renders its children on top of the whole app. */
export const Portal = ({ onBack, children }: Props) => (
  <Modal transparent statusBarTranslucent onRequestClose={onBack}>
    {children}
  </Modal>
);
