import type { ApiResponse } from '@/Backend/http';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import { put, type SagaGenerator } from '@/Store/effects';
import { isLost, resultCode } from './CommentApi';
import { tellCode } from './resultCodes';

/** Says why something came to nothing; not that it did when nobody knows. */
export function* tellFailure(response: ApiResponse): SagaGenerator {
  if (isLost(response)) yield* put(ToastrActions.addToast(t('mayHaveArrived'), 'ERROR'));
  else yield* tellCode(resultCode(response));
}
