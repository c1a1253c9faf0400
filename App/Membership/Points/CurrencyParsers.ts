import type { ApiResponse } from '@/Backend/http';
import {
  fields,
  flag,
  list,
  number,
  optional,
  type Parser,
  requiredList,
  text,
} from '@/Backend/parsers';
import { parseServerDate } from '@/I18n/DateUtils';
import { type PlainTextKey, t } from '@/I18n/translator';

const errorTexts: Readonly<Partial<Record<number, PlainTextKey>>> = {
  2000: 'currencyErrorAccessTokenInvalid',
  2001: 'currencyErrorAccessTokenExpired',
  6001: 'currencyErrorCreateAccountTokenFailed',
  6003: 'currencyErrorAccountPhoneNotBinded',
  6004: 'currencyErrorCollectNotEnoughBalance',
  6005: 'currencyErrorPayNotEnoughBalance',
  6007: 'currencyErrorAccountTokenExpired',
};

export const errorMessageFromCode = (code?: number): string =>
  t((code !== undefined && errorTexts[code]) || 'errorHappenRetry');

const parseErrors = optional(fields({ errors: optional(list(number), []) }), { errors: [] });

/** Returns the first error code in the response, or undefined if there is none. */
export const getErrorCode = ({ data }: ApiResponse): number | undefined =>
  parseErrors(data).errors[0];

export const isMemberTokenRejected = (response: ApiResponse): boolean =>
  [2000, 2001].includes(getErrorCode(response) ?? 0);

export const getErrorMessage = (response: ApiResponse): string =>
  errorMessageFromCode(getErrorCode(response));

/** "unknown" means that the server may have transferred the points, so don't report a failure or suggest a retry. */
export type Outcome = 'done' | 'rejected' | 'unknown';

export function getTransferOutcome(response: ApiResponse): Outcome {
  const { status } = response;
  // A 2xx status confirms the transfer, even if the body can't be parsed.
  if (status !== null && status >= 200 && status < 300) return 'done';
  // Without a response or after a server error, the outcome is unknown. Only an error code confirms the rejection.
  const isInconclusive = status === null || status >= 500 || status === 408;
  return isInconclusive && getErrorCode(response) === undefined ? 'unknown' : 'rejected';
}

const parseTransaction = fields({
  id: optional(text, undefined),
  title: optional(text, ''),
  direction: optional(text, ''),
  amount: number,
  created_at: text,
});

export type TransactionItem = {
  id: string | undefined;
  description: string;
  /** "in", "out" or an unknown value. Empty if missing. */
  direction: string;
  amount: number;
  /** In seconds. */
  createdAtTs: number;
  /** The server's date string, which starts with the year and month: "2026-03". */
  createdAt: string;
};

const parseTransitionsData: Parser<TransactionItem> = (value) => {
  const { title, created_at, ...rest } = parseTransaction(value);
  return {
    ...rest,
    description: title,
    createdAtTs: Math.floor(parseServerDate(created_at).getTime() / 1000),
    createdAt: created_at,
  };
};

/** Parses a number of points. Returns 0 for a missing value. Throws an error for an invalid value. */
const parsePoints: Parser<number> = (value) => number(value ?? 0);

export const parseBalance = fields({
  balance_amount: parsePoints,
  has_binding_phone: optional(flag, false),
  transactions: optional(list(parseTransitionsData), []),
  isWhitelisted: optional(flag, false),
  recently_expire_amount: parsePoints,
  recently_expire_at: optional(text, ''),
});

const parsePagination = fields({
  current_page: optional(number, 0),
  last_page: optional(number, 0),
});

export const parseTransactionPage = fields({
  pagination: optional(parsePagination, { current_page: 0, last_page: 0 }),
  data: (value) => requiredList(parseTransitionsData)(value ?? []),
});
