import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

export type ModalProps = Readonly<Record<string, unknown>>;

/** The open modal and its props. An empty `modalType` means that no modal is open. */
const INITIAL_STATE = defineRecord('ModalStateRecord', {
  modalType: '',
  modalProps: {} as ModalProps,
})();

const createModalPayload = (modalType: string, modalProps: ModalProps) => ({
  modalType,
  modalProps,
});

export const Modal = defineSlice(
  { key: 'modal', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    /** Opens a modal, unless another one is open. */
    openModalRequest: on(createModalPayload),
    updateModalState: on(createModalPayload, (state, { modalType, modalProps }) =>
      state.merge({ modalType, modalProps }),
    ),
    closeModal: on(undefined, () => INITIAL_STATE),
  }),
);

export const { Actions: ModalActions } = Modal;

declare module '@/Store/state' {
  interface StoreState {
    modal: typeof INITIAL_STATE;
  }
}
