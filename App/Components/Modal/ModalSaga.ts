/*
 * Lets an open request through to the state only while no modal is open; otherwise it logs a
 * warning and the request is lost.
 */
import type { ActionOf } from '@/Store/action';
import { put, select } from '@/Store/effects';
import { takeLatest } from '@/Store/sagas';
import { ModalActions } from './ModalRedux';

export const MODAL_EXIST_WARNING =
  'We only support one active modal for now. Subsequence modals will not be shown.';

function* openModalRequest({
  modalType,
  modalProps,
}: ActionOf<typeof ModalActions.openModalRequest>) {
  const active = yield* select((state) => state.modal.modalType);
  if (active) console.warn(MODAL_EXIST_WARNING);
  else yield* put(ModalActions.updateModalState(modalType, modalProps));
}

/**
 * The request action has no reducer of its own, so without this watcher it would open nothing.
 */
export const modalSagas = [takeLatest(ModalActions.openModalRequest, openModalRequest)];
