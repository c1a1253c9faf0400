import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

export type ModalProps = Readonly<Record<string, unknown>>;

/** Which modal is active, with what it shows; none while the type is empty. */
const INITIAL_STATE = defineRecord('ModalStateRecord', {
  modalType: '',
  modalProps: {} as ModalProps,
})();

const opening = (modalType: string, modalProps: ModalProps) => ({ modalType, modalProps });

export const Modal = defineSlice(
  { key: 'modal', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    /** Asks for a modal; it is refused while another one is active. */
    openModalRequest: on(opening),
    updateModalState: on(opening, (state, { modalType, modalProps }) =>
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
