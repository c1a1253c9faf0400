import { t } from '@/I18n/translator';
import { showAlert } from '@/Platform/Dialogs/alert';

/** Says why the member's input was not taken. */
export const tellRefusal = (message: string) =>
  showAlert({ message, buttons: [{ text: t('confirm') }] });
