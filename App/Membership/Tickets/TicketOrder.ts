import {
  askedList,
  fields,
  flag,
  id,
  number,
  optional,
  type Read,
  text,
  Unreadable,
} from '@/Backend/read';
import { dateOf } from '@/I18n/DateUtils';

const date: Read<Date> = (value) => {
  const read = typeof value === 'number' ? new Date(value) : dateOf(text(value));
  if (Number.isNaN(read.getTime())) throw new Unreadable('is no date');
  return read;
};

const readTicketOrder = fields({
  sessionId: id,
  eventName: optional(text, ''),
  imageUrl: optional(text, null),
  start: optional(date, null),
  end: optional(date, null),
  ticketCount: optional(number, 0),
});

/** The tickets that the member holds for one event. */
export type TicketOrder = Read.Of<typeof readTicketOrder>;

const readTicketOrders = askedList(readTicketOrder);

export const readTicketOrderPage = fields({
  data: (value) => readTicketOrders(value ?? []),
  pageInfo: optional(fields({ hasNext: optional(flag, false) }), { hasNext: false }),
});

export const isTicketExpired = ({ end }: TicketOrder): boolean =>
  end !== null && end.getTime() < Date.now();
