import type { ApiResponse } from '@/Backend/http';
import { fields, number, optional, ParseError, type Parser, text } from '@/Backend/parsers';
import { t } from '@/I18n/translator';
import { errorCodeOf } from '../Points/CurrencyParsers';
import type { Refusal, Reward } from './ScannerRedux';

/** What the service calls a code that can't be redeemed. */
export const INVALID_CODE = 6008;

/*
 * The service says most of what a result shows. The app has words of its own for what is left out.
 */

const words: Parser<string> = (value) => {
  const read = text(value);
  if (!read) throw new ParseError('is empty');
  return read;
};

export function parseReward({ data }: ApiResponse): Reward {
  const own = {
    title: t('scanResultScreen'),
    icon: 'icoTransactionIn',
    header: t('collectPointScanResultSuccess'),
    amount: 0,
    footer: t('collectPointScanResultTipsSuccess'),
  };
  const read = fields({
    title: optional(words, own.title),
    icon: optional(words, own.icon),
    header: optional(words, own.header),
    amount: optional(number, own.amount),
    footer: optional(words, own.footer),
  });
  return optional(read, own)(data);
}

export function parseRefusal(response: ApiResponse): Refusal {
  const own = {
    title: t('scanResultScreen'),
    icon: 'icoTransactionError',
    header: t('scanResultFail'),
    body: t('payPointScanResultFailDefaultMessage'),
    footer: t('scanResultTipsFail'),
  };
  const read = fields({
    title: optional(words, own.title),
    icon: optional(words, own.icon),
    header: optional(words, own.header),
    body: optional(words, own.body),
    footer: optional(words, own.footer),
  });
  const answer = optional(fields({ text: optional(read, own) }), { text: own })(response.data);
  return { ...answer.text, errorCode: errorCodeOf(response) ?? INVALID_CODE };
}

/** No answer came: the points may have been booked, so it is no failure to the member. */
export const noAnswer = (): Refusal => ({
  errorCode: INVALID_CODE,
  title: t('scanResultScreen'),
  icon: '',
  header: t('wallet.handling'),
  body: '',
  footer: t('collectPointScanResultTipsSuccess'),
});
