/*
 * Serves members' bookmarks and profiles through two services that share one bookmark store per
 * sandbox. Routes that act for a member are wrapped in `forMember`, which checks the token, finds
 * the member's list and hands both to the handler. Handlers build a new list and pass it to
 * `save`, because the list they receive may be the shared sample. Profiles live in a store of
 * their own, and uploaded avatars in an array of the profile service.
 */
import { createSamplePosts } from '../guestColumn/guestColumn.ts';
import type { Upload } from '../httpBody.ts';
import { getProfileStore } from '../members.ts';
import { toArticleSummary } from '../news/articles.ts';
import { createSampleNews } from '../news/sampleNews.ts';
import {
  get,
  oncePerSandbox,
  post,
  type Request,
  respond,
  respondWithError,
  type Service,
} from '../service.ts';
import { decodeJwt, signJwt } from './auth.ts';

type Bookmark = { articleId: string; articleUrl: string };

const PAGE = 20;

/** Initial bookmarks, by user ID. Other members have none. */
const sampleBookmarks: Record<string, Bookmark[]> = {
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

/** The response to an invalid token. The profile API and the guest column's API send it with the status 200. */
const rejectedToken = { code: 200, msg: 'fail' };

/** The bookmarks by member. The profile API and the guest column's API share them. */
const getBookmarkStore = oncePerSandbox(() => {
  // Holds only lists that were saved. Until the first save a member sees the samples. A saved
  // empty list stays empty, as `??` falls back only for a missing entry.
  const bookmarksByMember = new Map<string, Bookmark[]>();
  return {
    /** Passes the member and their bookmarks to the handler. Rejects invalid and expired tokens. */
    forMember:
      (
        handle: (
          bookmarks: Bookmark[],
          request: Request,
          save: (all: Bookmark[]) => void,
          member: string,
        ) => unknown,
      ) =>
      (request: Request) => {
        const claims = decodeJwt(request.headers.authorization?.replace(/^Bearer /, ''));
        // `exp` is in seconds and `Date.now()` in milliseconds, hence the factor of 1000. A token
        // without `exp` becomes Infinity and doesn't expire.
        if (!claims?.uId || Number(claims.exp ?? Infinity) * 1000 < Date.now())
          return rejectedToken;
        const member = String(claims.uId);
        const bookmarks = bookmarksByMember.get(member) ?? sampleBookmarks[member] ?? [];
        return handle(bookmarks, request, (all) => bookmarksByMember.set(member, all), member);
      },
  };
});

export const vxk: Service = (sandbox) => {
  const sampleNews = createSampleNews(sandbox.startedAt);
  const samplePosts = createSamplePosts(sandbox.startedAt);
  const { forMember } = getBookmarkStore(sandbox);
  return [
    get(
      'collection_list_app_vxk',
      forMember((bookmarks, { query }) => {
        // Despite its name, `page` is an offset into the bookmarks: 20 asks for the entries 20 to
        // 39. The app gets the value for the next call as `nextOffset`.
        const from = Number(query.page ?? 0);
        // Bookmarks that match neither a post nor a story are dropped after slicing. A page can
        // thus hold fewer than 20 items, while the offsets still count bookmarks.
        const items = bookmarks.slice(from, from + PAGE).flatMap(({ articleId, articleUrl }) => {
          // Posts are looked up first, by URL, because the ID alone doesn't tell a post from a
          // story with the same number.
          const post = samplePosts.findByUrl(articleUrl);
          if (post) return { vxktype: 2, data: post };
          const story = sampleNews.story(articleId);
          return story ? { vxktype: 1, data: toArticleSummary(story) } : [];
        });
        const next = from + PAGE;
        return { result: { items, nextOffset: next < bookmarks.length ? next : '' } };
      }),
    ),
    get(
      'collection',
      forMember((bookmarks, { query: { articleId = '', articleUrl = '' } }, save) => {
        // Puts the new bookmark first and removes an older one with the same ID, so bookmarking an
        // article again moves it to the top without a duplicate.
        save([
          { articleId, articleUrl },
          ...bookmarks.filter((one) => one.articleId !== articleId),
        ]);
        return { code: 200, msg: 'success' };
      }),
    ),
    get(
      'del_collect',
      forMember((bookmarks, { query }, save) => {
        // The parameter is a JSON array of bookmarks, of which only `articleId` is compared.
        // Without the parameter nothing is removed.
        const removed: Bookmark[] = JSON.parse(query.del_info_collection ?? '[]');
        save(
          bookmarks.filter((one) => !removed.some(({ articleId }) => articleId === one.articleId)),
        );
        return { code: 200, msg: 'success' };
      }),
    ),
  ];
};

/** The profile API. It returns the values that the app saved last. */
export const vxProfile: Service = (sandbox) => {
  const { forMember } = getBookmarkStore(sandbox);
  const getProfile = getProfileStore(sandbox);

  /** Updates the profile and returns a copy, as the profile may change again before the response is sent. */
  const updateProfile = (uId: string, change: object) => ({
    ...Object.assign(getProfile(uId), change),
  });
  /** Uploaded avatars. */
  const avatars: Upload[] = [];
  // Drops values that aren't strings, such as uploads, so that they don't end up in the profile.
  // An empty body changes nothing.
  const getTextFields = (body: unknown) =>
    Object.entries(body ?? {}).filter(([, value]) => typeof value === 'string');

  return [
    get(
      'vornix/profile',
      forMember((bookmarks, _request, _save, uId) => ({
        result: {
          account: {
            ...getProfile(uId),
            tokens: { comment: signJwt({ uId, service: 'comment' }) },
            bookmarks: bookmarks.map(({ articleId, articleUrl }) => ({
              id: articleId,
              articleUrl,
            })),
          },
        },
      })),
    ),
    post(
      'vornix/updateprofile',
      forMember((_bookmarks, { body }, _save, uId) => ({
        result: { account: updateProfile(uId, Object.fromEntries(getTextFields(body))) },
      })),
    ),
    post(
      'vornix/uploadavatar',
      forMember((_bookmarks, { body }, _save, uId) => {
        const { image } = (body ?? {}) as { image?: Upload };
        // Without an image the response has no account and the profile keeps its avatar.
        if (!image?.type.startsWith('image/')) return { result: {} };
        // `push` returns the new length, so the first upload gets the number 1. The avatar route
        // subtracts 1 to find it again.
        const avatarurlsl = `{sandbox}/api/VX_PROFILE_API/avatars/${avatars.push(image)}`;
        return { result: { account: updateProfile(uId, { avatarurlsl }) } };
      }),
    ),
    get('avatars/:number', async ({ params }) => {
      const image = avatars[Number(params.number) - 1];
      if (!image) return respondWithError(404, 'no such image');
      return respond(200, Buffer.from(await image.bytes()), { 'Content-Type': image.type });
    }),
  ];
};
