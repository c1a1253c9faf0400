import { get, respondWithError, type Service } from '../service.ts';

const author = (id: number, name: string, bio: string) => ({ id, name, bio });

const followed = [
  author(31, '潮汐观察', '每天记录厦门港的水位和风。'),
  author(32, '骑行的阿川', '环岛路、滨海公路和一辆旧公路车。'),
  author(33, '老街食谱', '跟着外婆学做菜，一周一道。'),
];

/** Members as authors. Only the one that asks is known. */
export const pua: Service = () => [
  get('me', ({ headers }) =>
    headers.authorization
      ? { author: author(30, '海风', '在海边住了二十年，喜欢拍灯塔。') }
      : respondWithError(401, 'no token'),
  ),
  get('authors/:id/followings', ({ query }) => {
    const from = Number(query.pageToken ?? 0);
    const next = from + Number(query.pageSize);
    return {
      followings: followed.slice(from, next),
      pagination: { next: next < followed.length ? String(next) : null },
    };
  }),
];

export const prm: Service = () => [get('puas', () => [{ id: 401, name: '灯塔手记' }])];
