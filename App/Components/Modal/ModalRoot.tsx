import type { ComponentType } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { createRegistry } from '@/Store/slot';
import { ModalBox } from '../ModalBox';
import { ModalActions, type ModalProps } from './ModalRedux';

type Modal = ComponentType<{ modalProps: ModalProps & { onConfirmButtonPress: () => void } }>;

/** The modals by their type. Each feature adds its own: they stand above this room. */
export const modals = createRegistry<Modal>();

/** Shows the active modal over the whole app. Nothing but the modal itself closes it. */
export function ModalRoot() {
  const dispatch = useDispatch();
  const { modalType, modalProps } = useSelector((state) => state.modal);
  const Active = modals.get(modalType);
  const onConfirmButtonPress = () => dispatch(ModalActions.closeModal());
  return (
    <ModalBox isOpen={Active !== undefined} backdropOpacity={0.6}>
      {Active && <Active modalProps={{ ...modalProps, onConfirmButtonPress }} />}
    </ModalBox>
  );
}
