import type { ApiResponse } from '@/Backend/http';
import { fields, number, optional, ParseError, type Parser, text } from '@/Backend/parsers';
import { t } from '@/I18n/translator';
import { getErrorCode } from '../Points/CurrencyParsers';
import type { Rejection, Reward } from './ScannerRedux';

/** The server's error code for codes that can't be redeemed. */
export const INVALID_CODE = 6008;

/*
 * The server sends the texts of the result screen. These parsers replace missing and empty texts with default texts.
 */

const nonEmptyText: Parser<string> = (value) => {
  const parsed = text(value);
  if (!parsed) throw new ParseError('is empty');
  return parsed;
};

export function parseReward({ data }: ApiResponse): Reward {
  const defaults = {
    title: t('scanResultScreen'),
    icon: 'icoTransactionIn',
    header: t('collectPointScanResultSuccess'),
    amount: 0,
    footer: t('collectPointScanResultTipsSuccess'),
  };
  const parseFields = fields({
    title: optional(nonEmptyText, defaults.title),
    icon: optional(nonEmptyText, defaults.icon),
    header: optional(nonEmptyText, defaults.header),
    amount: optional(number, defaults.amount),
    footer: optional(nonEmptyText, defaults.footer),
  });
  return optional(parseFields, defaults)(data);
}

export function parseRejection(response: ApiResponse): Rejection {
  const defaults = {
    title: t('scanResultScreen'),
    icon: 'icoTransactionError',
    header: t('scanResultFail'),
    body: t('payPointScanResultFailDefaultMessage'),
    footer: t('scanResultTipsFail'),
  };
  const parseFields = fields({
    title: optional(nonEmptyText, defaults.title),
    icon: optional(nonEmptyText, defaults.icon),
    header: optional(nonEmptyText, defaults.header),
    body: optional(nonEmptyText, defaults.body),
    footer: optional(nonEmptyText, defaults.footer),
  });
  const rejection = optional(fields({ text: optional(parseFields, defaults) }), { text: defaults })(
    response.data,
  );
  return { ...rejection.text, errorCode: getErrorCode(response) ?? INVALID_CODE };
}

/** The result for an unknown outcome. The texts report no failure, because the server may have added the points. */
export const createUnknownOutcomeResult = (): Rejection => ({
  errorCode: INVALID_CODE,
  title: t('scanResultScreen'),
  icon: '',
  header: t('wallet.handling'),
  body: '',
  footer: t('collectPointScanResultTipsSuccess'),
});
