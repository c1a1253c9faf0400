/*
 * Shows a message in an alert with a single confirm button.
 */
import { t } from '@/I18n/translator';
import { showAlert } from '@/Platform/Dialogs/alert';

export const showErrorAlert = (message: string) =>
  showAlert({ message, buttons: [{ text: t('confirm') }] });
