import { readAnswer } from '@/Backend/client';
import { fields, number, text } from '@/Backend/read';
import { put, type Steps } from '@/Store/effects';
import { endedBy, latest } from '@/Store/worker';
import { currencyApi } from '../Points/CurrencyApi';
import { errorMessageFromCode, errorMessageOf } from '../Points/CurrencyParsers';
import { UserTimeBasedQrCodeActions as Actions } from './UserTimeBasedQrCodeRedux';

const readCode = fields({
  data: fields({ token: text, qrCodeDataUri: text, secToExpire: number }),
});

function* updateUserTimeBasedQrCode(): Steps {
  const answer = readAnswer(yield* currencyApi.updateUserTimeBasedQrCode(), readCode);
  if (!answer.ok)
    return yield* put(Actions.userTimeBasedQrCodeFailure(answer.problem, errorMessageOf(answer)));
  const { token, qrCodeDataUri, secToExpire } = answer.data.data;
  yield* put(Actions.userTimeBasedQrCodeSuccess(token, qrCodeDataUri, secToExpire));
}

export const userTimeBasedQrCodeWorkers = endedBy(
  'memberEnd',
  latest(Actions.userTimeBasedQrCodeRequest, updateUserTimeBasedQrCode, (error) =>
    Actions.userTimeBasedQrCodeFailure(String(error), errorMessageFromCode()),
  ),
);
