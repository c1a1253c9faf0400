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

/** What the points service means by its code. */
export const errorMessageFromCode = (code?: number): string =>
  t((code !== undefined && errorTexts[code]) || 'errorHappenRetry');

const parseErrors = optional(fields({ errors: optional(list(number), []) }), { errors: [] });

/** Why the service refused, if it said so. */
export const getErrorCode = ({ data }: ApiResponse): number | undefined =>
  parseErrors(data).errors[0];

/** The service knows the member's token no longer. */
export const isMemberTokenRejected = (response: ApiResponse): boolean =>
  [2000, 2001].includes(getErrorCode(response) ?? 0);

export const getErrorMessage = (response: ApiResponse): string =>
  errorMessageFromCode(getErrorCode(response));

/**
 * What has come of a call that moves points. "unknown": it may have been booked, so nobody may hear that it
 * failed, or that he should try again.
 */
export type Outcome = 'done' | 'rejected' | 'unknown';

export function getOutcome(response: ApiResponse): Outcome {
  const { status } = response;
  // Also when the answer itself can't be read.
  if (status !== null && status >= 200 && status < 300) return 'done';
  // Only the service itself can refuse, by its code: it may have booked before it or somebody between gave up.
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
  /** "in", "out", or what the service may add; empty where it says nothing. */
  direction: string;
  amount: number;
  /** In seconds. */
  createdAtTs: number;
  /** As the service writes it: it begins with the year and the month, "2026-03". */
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

/** What is left out is none; what can't be read is not. */
const points: Parser<number> = (value) => number(value ?? 0);

export const parseBalance = fields({
  balance_amount: points,
  has_binding_phone: optional(flag, false),
  transactions: optional(list(parseTransitionsData), []),
  isWhitelisted: optional(flag, false),
  recently_expire_amount: points,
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
