import type { ComponentType } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { createRegistry } from '@/Store/slot';
import { ModalBox } from '../ModalBox';
import { ModalActions, type ModalProps } from './ModalRedux';

type Modal = ComponentType<{ modalProps: ModalProps & { onConfirmButtonPress: () => void } }>;

/** Modals by type. Features register their modals here, because `App/Components/` can't import features. */
export const modals = createRegistry<Modal>();

/** Shows the open modal over the whole app. Only the modal itself can close it. */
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
