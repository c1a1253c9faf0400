/*
 * Turns the server's ticket pages into typed orders and tells whether an order's event is over.
 * The order type is derived from the parser, so the two can't diverge.
 */
import {
  fields,
  flag,
  id,
  number,
  optional,
  ParseError,
  type Parser,
  requiredList,
  text,
} from '@/Backend/parsers';
import { parseServerDate } from '@/I18n/DateUtils';

/**
 * Numbers count as milliseconds since 1970. An invalid `Date` doesn't throw by itself, hence the
 * explicit check.
 */
const date: Parser<Date> = (value) => {
  const parsed = typeof value === 'number' ? new Date(value) : parseServerDate(text(value));
  if (Number.isNaN(parsed.getTime())) throw new ParseError('is not a date');
  return parsed;
};

const parseTicketOrder = fields({
  sessionId: id,
  eventName: optional(text, ''),
  imageUrl: optional(text, null),
  start: optional(date, null),
  end: optional(date, null),
  ticketCount: optional(number, 0),
});

/** The member's tickets for one event. */
export type TicketOrder = Parser.Output<typeof parseTicketOrder>;

const parseTicketOrders = requiredList(parseTicketOrder);

export const parseTicketOrderPage = fields({
  // A missing or null list counts as empty.
  data: (value) => parseTicketOrders(value ?? []),
  pageInfo: optional(fields({ hasNext: optional(flag, false) }), { hasNext: false }),
});

/**
 * An event without an end never expires.
 */
export const isTicketExpired = ({ end }: TicketOrder): boolean =>
  end !== null && end.getTime() < Date.now();
