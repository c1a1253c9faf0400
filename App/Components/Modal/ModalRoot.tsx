import type { ComponentType } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { slots } from '@/Store/slot';
import { ModalActions, type ModalProps } from './ModalRedux';

type Modal = ComponentType<{
  isOpen: boolean;
  modalProps: ModalProps & { onConfirmButtonPress: () => void };
}>;

/** The modals by their type. Each feature adds its own: they stand above this room. */
export const modals = slots<Modal>();

/** Shows the active modal over the whole app. */
export function ModalRoot() {
  const dispatch = useDispatch();
  const { modalType, modalProps } = useSelector((state) => state.modal);
  const Active = modals.get(modalType);
  if (!Active) return null;
  const onConfirmButtonPress = () => dispatch(ModalActions.closeModal());
  return <Active isOpen modalProps={{ ...modalProps, onConfirmButtonPress }} />;
}
