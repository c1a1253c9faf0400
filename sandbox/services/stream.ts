/*
 * Lets a member read and mark one activity feed and follow a target, with a token check in front
 * of both routes. A request passes requireFeedToken first, which compares the token with the feed
 * and account in the path. The GET handler then stores marks, reads the groups and cuts out a
 * page. Read, seen and follow state lives in the feeds object that the caller passes in.
 */
import type { FeedId } from '../activityFeeds.ts';
import { getAccountId } from '../members.ts';
import { createSampleActivityGroups } from '../notifications.ts';
import { get, post, type Request, respond, type Service } from '../service.ts';
import { decodeJwt } from './auth.ts';

const PATH = 'v1.0/feed/:feed/:accountId';

/** Checks that the token belongs to this member and this feed. */
export function isFeedToken({ feed, accountId }: FeedId, token: string | undefined): boolean {
  // Without a decoded token both fields are undefined, so the service comparison fails and the
  // account lookup is skipped.
  const { service, memberId } = decodeJwt(token) ?? {};
  // One feed goes by another name in tokens: transactionNoti needs the service currency. Other
  // feeds use their own name.
  const wanted = feed === 'transactionNoti' ? 'currency' : feed;
  return service === wanted && getAccountId(Number(memberId)) === accountId;
}

/** The activity feeds of the notification center. */
export const stream: Service = ({ feeds, startedAt }) => {
  // Wraps a handler so that it runs only after the token check. A new feed route needs this
  // wrapper too, because the check is not applied to the routes as a group.
  const requireFeedToken =
    (run: (request: Request<'feed' | 'accountId'>) => unknown) =>
    (request: Request<'feed' | 'accountId'>) => {
      if (isFeedToken(request.params, request.headers.authorization)) return run(request);
      return respond(403, { status_code: 403, code: 17, detail: 'The token is not for this feed' });
    };
  return [
    get(
      PATH,
      requireFeedToken(async ({ params, query }) => {
        const { mark_read, mark_seen, offset = 0, limit = 25 } = query;
        // Marks are stored before the groups are read, so that this same reply can already reflect
        // them.
        if (mark_read) feeds.addMarks(params, 'read', mark_read);
        if (mark_seen) feeds.addMarks(params, 'seen', mark_seen);
        const groups = feeds.getGroups(
          params,
          await createSampleActivityGroups(params.feed, startedAt),
        );
        // Query values arrive as text, hence the Number calls: offset 25 and limit 25 give groups
        // 25 to 49. The two counts cover all groups, not just the returned page.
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
      requireFeedToken(({ params, body }) => {
        feeds.follow(params, String(new Map(Object.entries(body ?? {})).get('target')));
        return respond(201, { duration: '5.12ms' });
      }),
    ),
  ];
};
