import type { ApiResponse } from '@/Backend/http';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import { put, type SagaGenerator } from '@/Store/effects';
import { getResultCode, isCommentOutcomeUnknown } from './CommentApi';
import { showResultMessage } from './resultCodes';

/** Shows an error toast. If the app got no response, the toast says that the request may have arrived. */
export function* showCommentError(response: ApiResponse): SagaGenerator {
  if (isCommentOutcomeUnknown(response))
    yield* put(ToastrActions.addToast(t('mayHaveArrived'), 'ERROR'));
  else yield* showResultMessage(getResultCode(response));
}
