import { openGuestColumn } from '../guestColumn/guestColumn.ts';
import { openReaders } from '../members.ts';
import { summary } from '../news/articles.ts';
import { openNewsroom } from '../news/newsroom.ts';
import { get, post, type Request, refuse, reply, type Service, shared } from '../service.ts';
import type { Upload } from '../httpBody.ts';
import { readJwt, signJwt } from './auth.ts';

type Bookmark = { articleId: string; articleUrl: string };

const PAGE = 20;

/** Most members begin with nothing; this one has kept articles and posts before. */
const keptBefore: Record<string, Bookmark[]> = {
  '8': [
    'post-703.html',
    'article/64001',
    'post-701.html',
    'post-702.html',
    'article/64002',
    'post-705.html',
    'post-704.html',
    'article/64003',
  ].map((page) => ({
    articleId: /\d+/.exec(page)?.[0] ?? '',
    articleUrl: `{website}/${page}`,
  })),
};

/** How both services refuse a token: with status 200. */
const refused = { code: 200, msg: 'fail' };

/** The bookmarks of each member. Both services know them. */
const openShelves = shared(() => {
  const shelf = new Map<string, Bookmark[]>();
  return {
    /** Answers a member; a token that names nobody or has run out is refused. */
    forMember:
      (
        answer: (
          kept: Bookmark[],
          request: Request,
          keep: (all: Bookmark[]) => void,
          member: string,
        ) => unknown,
      ) =>
      (request: Request) => {
        const claims = readJwt(request.headers.authorization?.replace(/^Bearer /, ''));
        if (!claims?.uId || Number(claims.exp ?? Infinity) * 1000 < Date.now()) return refused;
        const member = String(claims.uId);
        const kept = shelf.get(member) ?? keptBefore[member] ?? [];
        return answer(kept, request, (all) => shelf.set(member, all), member);
      },
  };
});

export const vxk: Service = (sandbox) => {
  const newsroom = openNewsroom(sandbox.startedAt);
  const guestColumn = openGuestColumn(sandbox.startedAt);
  const { forMember } = openShelves(sandbox);
  return [
    get(
      'collection_list_app_vxk',
      forMember((kept, { query }) => {
        const from = Number(query.page ?? 0);
        const items = kept.slice(from, from + PAGE).flatMap(({ articleId, articleUrl }) => {
          const post = guestColumn.at(articleUrl);
          if (post) return { vxktype: 2, data: post };
          const story = newsroom.story(articleId);
          return story ? { vxktype: 1, data: summary(story) } : [];
        });
        const next = from + PAGE;
        return { result: { items, nextOffset: next < kept.length ? next : '' } };
      }),
    ),
    get(
      'collection',
      forMember((kept, { query: { articleId = '', articleUrl = '' } }, keep) => {
        keep([{ articleId, articleUrl }, ...kept.filter((one) => one.articleId !== articleId)]);
        return { code: 200, msg: 'success' };
      }),
    ),
    get(
      'del_collect',
      forMember((kept, { query }, keep) => {
        const gone: Bookmark[] = JSON.parse(query.del_info_collection ?? '[]');
        keep(kept.filter((one) => !gone.some(({ articleId }) => articleId === one.articleId)));
        return { code: 200, msg: 'success' };
      }),
    ),
  ];
};

/** Members are known by what the app last sent of them. */
export const vxProfile: Service = (sandbox) => {
  const { forMember } = openShelves(sandbox);
  const readerOf = openReaders(sandbox);

  /** As it is now: an answer may leave later. */
  const account = (uId: string, change: object) => ({
    ...Object.assign(readerOf(uId), change),
  });
  /** What members have chosen. */
  const avatars: Upload[] = [];
  const textsOf = (body: unknown) =>
    Object.entries(body ?? {}).filter(([, value]) => typeof value === 'string');

  return [
    get(
      'vornix/profile',
      forMember((kept, _request, _keep, uId) => ({
        result: {
          account: {
            ...readerOf(uId),
            tokens: { comment: signJwt({ uId, service: 'comment' }) },
            bookmarks: kept.map(({ articleId, articleUrl }) => ({ id: articleId, articleUrl })),
          },
        },
      })),
    ),
    post(
      'vornix/updateprofile',
      forMember((_kept, { body }, _keep, uId) => ({
        result: { account: account(uId, Object.fromEntries(textsOf(body))) },
      })),
    ),
    post(
      'vornix/uploadavatar',
      forMember((_kept, { body }, _keep, uId) => {
        const { image } = (body ?? {}) as { image?: Upload };
        if (!image?.type.startsWith('image/')) return { result: {} };
        const avatarurlsl = `{sandbox}/api/VX_PROFILE_API/avatars/${avatars.push(image)}`;
        return { result: { account: account(uId, { avatarurlsl }) } };
      }),
    ),
    get('avatars/:number', async ({ params }) => {
      const image = avatars[Number(params.number) - 1];
      if (!image) return refuse(404, 'no such picture');
      return reply(200, Buffer.from(await image.bytes()), { 'Content-Type': image.type });
    }),
  ];
};
