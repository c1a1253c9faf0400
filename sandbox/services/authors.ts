/*
 * Serves fixed author data: a profile for requests with an authorization header, a paged list of
 * followed authors, and a one-item list from a second service.
 */
import { get, respondWithError, type Service } from '../service.ts';

const createAuthor = (id: number, name: string, bio: string) => ({ id, name, bio });

const followed = [
  createAuthor(31, '潮汐观察', '每天记录厦门港的水位和风。'),
  createAuthor(32, '骑行的阿川', '环岛路、滨海公路和一辆旧公路车。'),
  createAuthor(33, '老街食谱', '跟着外婆学做菜，一周一道。'),
];

/** The author profile of the signed-in member, and the authors that the member follows. */
export const pua: Service = () => [
  get('me', ({ headers }) =>
    headers.authorization
      ? { author: createAuthor(30, '海风', '在海边住了二十年，喜欢拍灯塔。') }
      : respondWithError(401, 'no token'),
  ),
  get('authors/:id/followings', ({ query }) => {
    const from = Number(query.pageToken ?? 0);
    // The page token is an offset. With `pageSize` 2, the first page returns "2" as `next`, and
    // the second holds the last author and returns null.
    const next = from + Number(query.pageSize);
    return {
      followings: followed.slice(from, next),
      pagination: { next: next < followed.length ? String(next) : null },
    };
  }),
];

export const prm: Service = () => [get('puas', () => [{ id: 401, name: '灯塔手记' }])];
