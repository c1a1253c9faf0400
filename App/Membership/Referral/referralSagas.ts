/*
 * Redeems a referral code and reports the result twice: as an action for the store and as a
 * message to the user. An unknown outcome ends early with a toast, while a definite one opens an
 * alert on the home screen. The stored error text and the alert text are chosen separately from
 * the same error code.
 */
import { getSsoAccountId } from '@/Account';
import { vxkMemberApi } from '@/Backend/clients';
import { isRequestOutcomeUnknown } from '@/Backend/http';
import { fields, list, number, optional } from '@/Backend/parsers';
import { PopUpAlertActions } from '@/Components/PopUpAlert/PopUpAlertRedux';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { type PlainTextKey, t } from '@/I18n/translator';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { cancelOn, takeLatest } from '@/Store/sagas';
import { MyMembershipPointActions as Actions } from '../Points/MyMembershipPointRedux';
import { getReferralAlertPropsByResponseCode } from './PopUpAlertProps';

const errorTexts: Readonly<Partial<Record<number, PlainTextKey>>> = {
  8000: 'referral.referralCodeInvalid.errorMsg',
  8001: 'referral.redemptionPeriodExceeded.errorMsg',
  8002: 'referral.alreadyReferred.errorMsg',
  8003: 'referral.phoneNotBinded.errorMsg',
  8004: 'referral.phoneBlacklisted.errorMsg',
  8005: 'referral.referralFail.errorMsg',
};

/**
 * A missing code becomes 0, which has no entry, so it gets the general retry text like any
 * unlisted code.
 */
const getReferralErrorMessage = (code = 0) => t(errorTexts[code] ?? 'errorHappenRetry');

const parseReferralResponse = fields({
  grantedPoints: optional(number, undefined),
  errors: optional(list(number), []),
});

/** Redeems a friend's referral code, then shows the result in an alert on the home screen. */
function* referrals({ code }: ActionOf<typeof Actions.referralsRequest>): SagaGenerator {
  const response = yield* vxkMemberApi.referrals(code);
  // This check comes before the body is read, because the server may have redeemed the code
  // without its answer arriving. Reporting a definite result here could be wrong.
  if (isRequestOutcomeUnknown(response)) {
    const text = t('mayHaveArrived');
    yield* put(Actions.referralsFailure(text));
    return yield* put(ToastrActions.addToast(text, 'ERROR'));
  }
  const { ok, data } = response;
  // The parsed empty object serves as the default, so `errors` is a list even if there is no
  // usable body.
  const { grantedPoints, errors } = optional(
    parseReferralResponse,
    parseReferralResponse({}),
  )(data);
  // Only the first error counts: `[8002]` gives 8002, and an empty list gives `undefined`.
  const [errorCode] = errors;
  yield* put(
    ok ? Actions.referralsSuccess() : Actions.referralsFailure(getReferralErrorMessage(errorCode)),
  );
  const accountId = yield* select(({ auth }) => getSsoAccountId(auth));
  // 200 stands for every `ok` response here, whatever its actual status.
  const props = getReferralAlertPropsByResponseCode(ok ? 200 : errorCode, grantedPoints, accountId);
  yield* put(NavigationActions.goHomeWithAction(PopUpAlertActions.openPopUpAlert(props)));
}

export const referralSagas = cancelOn(
  'ssoLogout',
  takeLatest(Actions.referralsRequest, referrals, () =>
    Actions.referralsFailure(getReferralErrorMessage()),
  ),
);
