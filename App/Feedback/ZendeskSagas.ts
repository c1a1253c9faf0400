/*
 * Handles each submitted feedback: posts it, then reports the result to the store and the user.
 * Success removes the draft, closes the form and shows a thank-you alert. Failure keeps the draft
 * and may show a toast. Both results end the pending state that `submitToZendesk` started.
 */
import { memberIdSelector } from '@/Account';
import { isRequestOutcomeUnknown } from '@/Backend/http';
import { fields, optional, unchecked } from '@/Backend/parsers';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import { isScreenOpen } from '@/Navigation/NavigationHelpers';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { showAlert } from '@/Platform/Dialogs/alert';
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { takeLatest } from '@/Store/sagas';
import { ZendeskApi } from './ZendeskApi';
import { ZendeskActions } from './ZendeskRedux';

const { submitToZendesk, submitToZendeskSuccess, submitToZendeskFailure } = ZendeskActions;

export const zendeskSagas = [takeLatest(submitToZendesk, submitFeedback, submitToZendeskFailure)];

const zendeskApi = ZendeskApi.create();

const parseFailure = optional(fields({ error: optional(unchecked, null) }), { error: null });

function* submitFeedback({ submission }: ActionOf<typeof submitToZendesk>): SagaGenerator {
  // Separates the fields that stay in the app; the rest goes to the API.
  const { author, screenKey, onCloseSuccessSubmission, ...request } = submission;
  // Read at the time of sending, whereas `author` was fixed when the form opened and may no longer
  // match the session.
  const accountId = yield* select(memberIdSelector);
  const response = yield* zendeskApi.pushToZendesk({ ...request, accountId });
  if (!response.ok) {
    // Makes the form usable again and stores the server's error. The reducer leaves the drafts
    // alone, so the text survives.
    yield* put(submitToZendeskFailure(parseFailure(response.data).error));
    // An open form needs no retry message: the user's text is still there and can be sent again.
    const isFormOpen = yield* select(({ navigation }) => isScreenOpen(navigation, screenKey));
    // Shown even over an open form, since the feedback may have reached the server and sending it
    // again could duplicate it.
    if (isRequestOutcomeUnknown(response))
      yield* put(ToastrActions.addToast(t('mayHaveArrived'), 'ERROR'));
    else if (!isFormOpen) yield* put(ToastrActions.addToast(t('errorHappenRetry'), 'ERROR'));
    return;
  }
  yield* put(submitToZendeskSuccess(author));
  yield* put(NavigationActions.closeWhenFocused(screenKey));
  // A plain call, not an effect: the saga ends without waiting for the user to close the alert.
  showThankYou(onCloseSuccessSubmission);
}

const showThankYou = (onClose: () => void) =>
  showAlert({
    title: t('review.thankYou'),
    message: t('review.thankYouMessage'),
    isDismissable: true,
    buttons: [{ text: t('close'), onPress: onClose }],
  });
