import { mergeCommonParamsForNewApi } from '@/Backend/CommonParams';
import { defineClient, get } from '@/Backend/client';
import { signOn } from '@/Backend/signOn';

export const VxProfileApiPaths = { vxGetProfile: 'vornix/profile' };

/** The member's profile. Several features read it, each what is its own. */
export const VxProfileApi = defineClient(
  {
    baseUrl: 'VX_PROFILE_API_BASE_URL',
    common: mergeCommonParamsForNewApi,
    headers: (state) => ({ Authorization: signOn.held(state) ?? '' }),
    token: signOn,
  },
  { getProfile: () => get(VxProfileApiPaths.vxGetProfile) },
);

export const vxProfileApi = VxProfileApi.create();
