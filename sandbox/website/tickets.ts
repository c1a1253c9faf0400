/*
 * Renders the ticket page of one event, chosen by `event_session_id` in the query. The events are
 * created once and shared by all calls of the returned function, which compares the end time with
 * the clock on each call.
 */
import { createTicketedEvents } from '../events.ts';
import { escapeHtml, renderPage, vornix } from './page.ts';
import { renderQrCode } from './qrCode.ts';

/**
 * Without a `timeZone` option, the start appears in the time zone of this process.
 */
const date = new Intl.DateTimeFormat('zh-CN', { dateStyle: 'full', timeStyle: 'short' });

/** Renders the tickets for an event, each with a QR code. */
export function createTicketPages() {
  const events = createTicketedEvents(new Date());
  return (query: URLSearchParams): string => {
    const event = events.find(({ sessionId }) => sessionId === query.get('event_session_id'));
    if (!event) return renderPage(vornix, '电子票', '<h1>没有这场活动的电子票</h1>');
    // Tickets are numbered from 1 in the order of `seats`, so the second seat ends in `-2`, and
    // reordering the seats changes their codes.
    const { sessionId, name, venue, scene, start, end, seats } = event;
    const isOver = end.getTime() < Date.now();
    return renderPage(
      vornix,
      name,
      `<style>section{margin-top:24px;padding:16px;text-align:center;border:1px solid var(--line);border-radius:12px}.over figure{opacity:.25}</style>
      <article><img alt="" src="{sandbox}/media/${scene}/event-${sessionId}.webp?v=w1280r16_9">
      <h1>${escapeHtml(name)}</h1><p>${date.format(start)}<br>${escapeHtml(venue)}</p>
      <p class="by">${isOver ? '活动已经结束，电子票留作纪念。' : '入场时请出示二维码，每张只能使用一次。截图无效。'}</p></article>
      <div class="${isOver ? 'over' : ''}">${seats
        .map(
          (seat, at) =>
            `<section><b>${escapeHtml(seat)}</b>${renderQrCode(`vornix-ticket:${sessionId}-${at + 1}`)}<span class="by">${sessionId}-${at + 1}</span></section>`,
        )
        .join('')}</div>`,
    );
  };
}
