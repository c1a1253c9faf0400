import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { type PlainTextKey, useTranslate } from '@/I18n/translator';
import { useDispatch } from '@/Store/hooks';

/** Returns a function that shows a translated text as a success toast. */
export function useSuccessToast() {
  const t = useTranslate();
  const dispatch = useDispatch();
  return (key: PlainTextKey) => void dispatch(ToastrActions.addToast(t(key), 'SUCCESS'));
}
