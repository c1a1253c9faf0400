/*
 * Gathers the state slices and sagas of the toasts, alerts, modals and loading state into one
 * Feature, so they can be registered together.
 */
import type { Feature } from '@/Navigation/feature';
import { UIApp } from './Loading/UIAppRedux';
import { Modal } from './Modal/ModalRedux';
import { modalSagas } from './Modal/ModalSaga';
import { PopUpAlert } from './PopUpAlert/PopUpAlertRedux';
import { Toastr } from './Toasts/ToastrRedux';
import { toastrSagas } from './Toasts/ToastrSagas';

export const components: Feature = {
  slices: [Toastr, PopUpAlert, Modal, UIApp],
  sagas: [...toastrSagas, ...modalSagas],
};
