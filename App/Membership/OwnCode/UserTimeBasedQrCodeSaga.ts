/*
 * Requests the member's QR code and reports the outcome to the store. Each request action starts
 * the generator, which parses the answer and puts either a success or a failure action.
 */
import { parseResponse } from '@/Backend/client';
import { fields, number, text } from '@/Backend/parsers';
import { put, type SagaGenerator } from '@/Store/effects';
import { cancelOn, takeLatest } from '@/Store/sagas';
import { currencyApi } from '../Points/CurrencyApi';
import { errorMessageFromCode, errorMessageOf } from '../Points/CurrencyParsers';
import { UserTimeBasedQrCodeActions as Actions } from './UserTimeBasedQrCodeRedux';

const parseCode = fields({
  data: fields({ token: text, qrCodeDataUri: text, secToExpire: number }),
});

function* updateUserTimeBasedQrCode(): SagaGenerator {
  const answer = parseResponse(yield* currencyApi.updateUserTimeBasedQrCode(), parseCode);
  // The early return ends the generator, so the code below can rely on parsed data.
  if (!answer.ok)
    return yield* put(Actions.userTimeBasedQrCodeFailure(answer.problem, errorMessageOf(answer)));
  const { token, qrCodeDataUri, secToExpire } = answer.data.data;
  yield* put(Actions.userTimeBasedQrCodeSuccess(token, qrCodeDataUri, secToExpire));
}

/**
 * A logout stops a running request, and a thrown error is reported as a failure with the default
 * message.
 */
export const userTimeBasedQrCodeSagas = cancelOn(
  'memberLogout',
  takeLatest(Actions.userTimeBasedQrCodeRequest, updateUserTimeBasedQrCode, (error) =>
    Actions.userTimeBasedQrCodeFailure(String(error), errorMessageFromCode()),
  ),
);
