import { mergeCommonParamsForNewApi } from '@/Backend/CommonParams';
import { defineClient, get, post } from '@/Backend/client';
import { type Fields, isOutcomeKnown } from '@/Backend/http';
import { ssoToken } from '@/Backend/ssoToken';
import type { PickedImage } from '@/Platform/Media/photoPicker';
import type { ProfileParams } from './MyProfileRedux';

/** These forms hold the member's own fields alone. */
const form = (own: Fields) => ({ form: own, common: (fields: Fields = {}) => fields });

/** The member's profile. Several features read it, each what is its own. */
const VxProfileApi = defineClient(
  {
    baseUrl: 'VX_PROFILE_API_BASE_URL',
    common: mergeCommonParamsForNewApi,
    headers: (state) => ({ Authorization: ssoToken.getToken(state) ?? '' }),
    token: ssoToken,
  },
  {
    getProfile: () => get('vornix/profile'),
    updateMyProfile: (params: ProfileParams) => post('vornix/updateprofile', form(params)),
    /** Its answer may only be slow: a picture takes a while. */
    uploadAvatar: (image: PickedImage) =>
      post('vornix/uploadavatar', { retry: isOutcomeKnown, ...form({ image }) }),
  },
);

export const vxProfileApi = VxProfileApi.create();
