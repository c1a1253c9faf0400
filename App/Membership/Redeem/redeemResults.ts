import type { ApiResponse } from '@/Backend/http';
import { fields, number, optional, ParseError, type Parser, text } from '@/Backend/parsers';
import { t } from '@/I18n/translator';
import { getErrorCode } from '../Points/CurrencyParsers';
import type { Rejection, Reward } from './ScannerRedux';

/** What the service calls a code that can't be redeemed. */
export const INVALID_CODE = 6008;

/*
 * The service says most of what a result shows. The app has words of its own for what is left out.
 */

const nonEmptyText: Parser<string> = (value) => {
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
    title: optional(nonEmptyText, own.title),
    icon: optional(nonEmptyText, own.icon),
    header: optional(nonEmptyText, own.header),
    amount: optional(number, own.amount),
    footer: optional(nonEmptyText, own.footer),
  });
  return optional(read, own)(data);
}

export function parseRejection(response: ApiResponse): Rejection {
  const own = {
    title: t('scanResultScreen'),
    icon: 'icoTransactionError',
    header: t('scanResultFail'),
    body: t('payPointScanResultFailDefaultMessage'),
    footer: t('scanResultTipsFail'),
  };
  const read = fields({
    title: optional(nonEmptyText, own.title),
    icon: optional(nonEmptyText, own.icon),
    header: optional(nonEmptyText, own.header),
    body: optional(nonEmptyText, own.body),
    footer: optional(nonEmptyText, own.footer),
  });
  const answer = optional(fields({ text: optional(read, own) }), { text: own })(response.data);
  return { ...answer.text, errorCode: getErrorCode(response) ?? INVALID_CODE };
}

/** No answer came: the points may have been booked, so it is no failure to the member. */
export const createUnknownResult = (): Rejection => ({
  errorCode: INVALID_CODE,
  title: t('scanResultScreen'),
  icon: '',
  header: t('wallet.handling'),
  body: '',
  footer: t('collectPointScanResultTipsSuccess'),
});
