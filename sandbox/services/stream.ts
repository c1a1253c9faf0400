import type { Address } from '../activityFeeds.ts';
import { accountIdOf } from '../members.ts';
import { sampleGroups } from '../notifications.ts';
import { get, post, type Request, reply, type Service } from '../service.ts';
import { readJwt } from './auth.ts';

const PATH = 'v1.0/feed/:feed/:accountId';

/** Whether the token is that member's for that feed. */
export function isAllowed({ feed, accountId }: Address, token: string | undefined): boolean {
  const { service, memberId } = readJwt(token) ?? {};
  const wanted = feed === 'transactionNoti' ? 'currency' : feed;
  return service === wanted && accountIdOf(Number(memberId)) === accountId;
}

/** The activity feeds of members. */
export const stream: Service = ({ feeds, startedAt }) => {
  const answer =
    (run: (request: Request<'feed' | 'accountId'>) => unknown) =>
    (request: Request<'feed' | 'accountId'>) => {
      if (isAllowed(request.params, request.headers.authorization)) return run(request);
      return reply(403, { status_code: 403, code: 17, detail: 'The token is not for this feed' });
    };
  return [
    get(
      PATH,
      answer(async ({ params, query }) => {
        const { mark_read, mark_seen, offset = 0, limit = 25 } = query;
        if (mark_read) feeds.mark(params, 'read', mark_read);
        if (mark_seen) feeds.mark(params, 'seen', mark_seen);
        const groups = feeds.read(params, await sampleGroups(params.feed, startedAt));
        return {
          results: groups.slice(Number(offset), Number(offset) + Number(limit)),
          unread: groups.filter(({ is_read }) => !is_read).length,
          unseen: groups.filter(({ is_seen }) => !is_seen).length,
          next: '',
          duration: '4.21ms',
        };
      }),
    ),
    post(
      `${PATH}/following`,
      answer(({ params, body }) => {
        feeds.follow(params, String(new Map(Object.entries(body ?? {})).get('target')));
        return reply(201, { duration: '5.12ms' });
      }),
    ),
  ];
};
