/*
 * Loads a new QR code from the server when `userTimeBasedQrCodeRequest` is dispatched. The parsed
 * response ends in a success or a failure action, and the slice stores either result for the
 * screen.
 */
import { parseResponse } from '@/Backend/client';
import { fields, number, text } from '@/Backend/parsers';
import { put, type SagaGenerator } from '@/Store/effects';
import { cancelOn, takeLatest } from '@/Store/sagas';
import { currencyApi } from '../Points/CurrencyApi';
import { errorMessageFromCode, getErrorMessage } from '../Points/CurrencyParsers';
import { UserTimeBasedQrCodeActions as Actions } from './UserTimeBasedQrCodeRedux';

const parseQrCodeResponse = fields({
  data: fields({ token: text, qrCodeDataUri: text, secToExpire: number }),
});

function* updateUserTimeBasedQrCode(): SagaGenerator {
  const response = parseResponse(
    yield* currencyApi.updateUserTimeBasedQrCode(),
    parseQrCodeResponse,
  );
  // The failure action also removes the old image, so the screen shows the error text in its
  // place.
  if (!response.ok)
    return yield* put(
      Actions.userTimeBasedQrCodeFailure(response.problem, getErrorMessage(response)),
    );
  const { token, qrCodeDataUri, secToExpire } = response.data.data;
  yield* put(Actions.userTimeBasedQrCodeSuccess(token, qrCodeDataUri, secToExpire));
}

/**
 * A logout cancels a running request, so a late response can't put a code back into the store.
 * Thrown errors become a failure action too, which sets `fetching` back to false.
 */
export const userTimeBasedQrCodeSagas = cancelOn(
  'memberLogout',
  takeLatest(Actions.userTimeBasedQrCodeRequest, updateUserTimeBasedQrCode, (error) =>
    Actions.userTimeBasedQrCodeFailure(String(error), errorMessageFromCode()),
  ),
);
