import { createSamplePosts, listFollowsAndFans } from '../guestColumn/guestColumn.ts';
import { get, post, type Request, respond, type Service } from '../service.ts';
import { decodeJwt } from './auth.ts';
import { vxk as bookmarkRoutes } from './member.ts';

const PAGE = 20;

/** Creates a handler that returns one page of a member's fans, or of the users that the member follows. */
const createPeopleHandler =
  (which: keyof ReturnType<typeof listFollowsAndFans>) =>
  ({ headers, query }: Request) => {
    const { uId } = decodeJwt(headers.authorization?.replace(/^Bearer /, '')) ?? {};
    if (!uId) return { code: 200, msg: 'fail' };
    const all = listFollowsAndFans(String(uId))[which];
    const from = Number(query.page ?? 0);
    const next = from + PAGE;
    return {
      result: {
        items: all.slice(from, next),
        nextOffset: next < all.length ? next : '',
        count: all.length,
      },
    };
  };

/** The guest column's API. It also stores the members' bookmarks. */
export const vxk: Service = (sandbox) => {
  const samplePosts = createSamplePosts(sandbox.startedAt);
  return [
    ...bookmarkRoutes(sandbox),
    get('getpost', ({ query }) => {
      const current = Number(query.current ?? 1);
      const size = Number(query.pageSize ?? PAGE);
      const list = samplePosts.published.slice((current - 1) * size, current * size);
      return { result: { list, pagination: { current, total: samplePosts.published.length } } };
    }),
    get('getpostinfo', ({ query }) => ({
      result: { list: samplePosts.getPostDetail(query.articleId) },
    })),
    // Redeems a referral code. Codes that end in 8000 to 8005 are rejected with that error code.
    post('', ({ body }) => {
      const code = String(new Map(Object.entries(body ?? {})).get('code'));
      const [errorCode] = /800[0-5]$/.exec(code) ?? [];
      return errorCode ? respond(400, { errors: [Number(errorCode)] }) : { grantedPoints: 500 };
    }),
    get('attention_list', createPeopleHandler('follows')),
    get('fans_list', createPeopleHandler('fans')),
  ];
};
