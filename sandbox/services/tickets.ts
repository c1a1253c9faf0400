/*
 * Lists ticket orders for a caller with a current ticketing token. The events are created once per
 * service; a request then filters them by date, sorts them and returns one page.
 */
import { createTicketedEvents } from '../events.ts';
import { get, respond, type Service } from '../service.ts';
import { decodeJwt } from './auth.ts';

/** A member's ticket orders. They are the same for all members. */
export const tickets: Service = ({ startedAt }) => {
  const events = createTicketedEvents(startedAt);
  return [
    get('tickets', ({ headers, query }) => {
      const member = decodeJwt(headers.authorization?.replace(/^Bearer /, ''));
      // The token's exp is in seconds and Date.now() in milliseconds, hence the factor 1000.
      if (member?.service !== 'ticketing' || Number(member.exp) * 1000 < Date.now())
        return respond(401, { error: { code: 4006, message: 'invalid token' } });
      const { afterDate, onOrBeforeDate, sortOrder, skip = 0, limit = 10 } = query;
      // An event that starts exactly at the given date counts as "on or before", not "after", so
      // the two lists never share it. afterDate wins if both are given. A sortOrder of 1 puts the
      // earliest first, -1 the latest. The filter returns a new array, so sorting leaves events
      // untouched.
      const found = events
        .filter(({ start }) =>
          afterDate ? start > new Date(afterDate) : start <= new Date(onOrBeforeDate ?? 0),
        )
        .sort((one, other) => Number(sortOrder) * (one.start.getTime() - other.start.getTime()));
      // With skip 10, limit 10 and 25 matches, end is 20 and hasNext is true.
      const end = Number(skip) + Number(limit);
      return {
        data: found
          .slice(Number(skip), end)
          .map(({ sessionId, name, scene, start, end, seats }) => ({
            sessionId,
            eventName: name,
            imageUrl: `{sandbox}/media/${scene}/event-${sessionId}.webp?v=w320r16_9`,
            start,
            end,
            ticketCount: seats.length,
          })),
        pageInfo: { hasNext: end < found.length },
      };
    }),
  ];
};
