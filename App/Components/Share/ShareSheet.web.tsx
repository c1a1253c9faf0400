/*
 * Registers a presenter that answers share requests with an action sheet. The promise it returns
 * settles when the reader has chosen, and after a copy only once the copying has ended.
 */
import { useEffect } from 'react';
import { useTranslate } from '@/I18n/translator';
import { copyText } from '@/Platform/clipboard';
import { setShareSheetPresenter } from '@/Platform/Dialogs/shareSheet.web';
import { useActionSheet } from '../useActionSheet';

/** Replaces the system's share sheet in browsers. It can only copy the link. */
export function ShareSheet() {
  const t = useTranslate();
  const showActionSheet = useActionSheet();
  useEffect(
    () =>
      setShareSheetPresenter(
        ({ title, message, url }) =>
          new Promise((resolve, reject) => {
            // The order matters: index 0 copies, and `cancelButtonIndex` below points to 1.
            const options = [t('shareDialog.copyLink'), t('cancel')];
            showActionSheet(
              { title: title || t('share'), message, options, cancelButtonIndex: 1 },
              (index) => {
                if (index !== 0) return resolve({ action: 'dismissedAction' });
                // A failed copy rejects the promise, so the requester gets the error.
                copyText(url ?? message).then(() => resolve({ action: 'sharedAction' }), reject);
              },
            );
          }),
      ),
    [t, showActionSheet],
  );
  return null;
}
