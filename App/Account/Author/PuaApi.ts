import { defineClient, get, path, type TokenOptions } from '@/Backend/client';
import { tokenSelector } from '@/Backend/ServiceTokenSelectors';
import type { StoreState } from '@/Store/state';

export const puaTokenSelector = tokenSelector('pua');

/** The token runs out by itself; that says nothing of whether the reader is signed in. */
const headers = (state: StoreState): Record<string, string> => {
  const token = puaTokenSelector(state);
  return token ? { Authorization: `Bearer ${token}` } : {};
};

const token: TokenOptions = { signIn: 'member', getToken: puaTokenSelector };

/** Members as authors, and whom they follow. */
export const PuaApi = defineClient(
  { baseUrl: 'PUA_API_BASE_URL', headers, token },
  {
    getMyProfile: () => get('me'),
    getFollowings: (authorId: string, query: { pageToken: string | undefined; pageSize: number }) =>
      get(path`authors/${authorId}/followings`, { params: query }),
  },
);

/** The pages that a member keeps. */
export const PrmApi = defineClient(
  { baseUrl: 'PRM_API_BASE_URL', headers, token },
  { getMyPuas: () => get('puas') },
);
