import { memberIdSelector } from '@/Account';
import { isUnanswered } from '@/Backend/http';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { showAlert } from '@/Platform/alert';
import type { ActionOf } from '@/Store/action';
import { put, type Steps, select } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { ZendeskApi } from './ZendeskApi';
import { ZendeskActions } from './ZendeskRedux';

const { submitToZendesk, submitToZendeskSuccess, submitToZendeskFailure } = ZendeskActions;

export const zendeskWorkers = [latest(submitToZendesk, submit, submitToZendeskFailure)];

const zendeskApi = ZendeskApi.create();

function* submit({ submission }: ActionOf<typeof submitToZendesk>): Steps {
  const { formKey, onCloseSuccessSubmission, ...request } = submission;
  const accountId = yield* select(memberIdSelector);
  const response = yield* zendeskApi.pushToZendesk({ ...request, accountId });
  if (!response.ok) {
    yield* put(submitToZendeskFailure(response.data));
    if (isUnanswered(response)) yield* put(ToastrActions.addToast(t('mayHaveArrived'), 'ERROR'));
    return;
  }
  yield* put(submitToZendeskSuccess());
  yield* put(NavigationActions.closeWhenSeen(formKey));
  showThankYou(onCloseSuccessSubmission);
}

const showThankYou = (onClose: () => void) =>
  showAlert({
    title: t('review.thankYou'),
    message: t('review.thankYouMessage'),
    isDismissable: true,
    buttons: [{ text: t('close'), onPress: onClose }],
  });
