import { defineClient, get, path, type TokenOptions } from '@/Backend/client';
import { tokenSelector } from '@/Backend/ServiceTokenSelectors';
import type { StoreState } from '@/Store/state';

export const puaTokenSelector = tokenSelector('pua');

const headers = (state: StoreState): Record<string, string> => {
  const token = puaTokenSelector(state);
  return token ? { Authorization: `Bearer ${token}` } : {};
};

// Don't set `isRejected`: this token can expire before the session, and the app would then sign the user out.
const token: TokenOptions = { signIn: 'member', getToken: puaTokenSelector };

/** The author API. Returns the member's own author profile, and lists the authors that a given author follows. */
export const PuaApi = defineClient(
  { baseUrl: 'PUA_API_BASE_URL', headers, token },
  {
    getMyProfile: () => get('me'),
    getFollowings: (authorId: string, query: { pageToken: string | undefined; pageSize: number }) =>
      get(path`authors/${authorId}/followings`, { params: query }),
  },
);

/** The API for the author pages that the member manages. */
export const PrmApi = defineClient(
  { baseUrl: 'PRM_API_BASE_URL', headers, token },
  { getMyPuas: () => get('puas') },
);
