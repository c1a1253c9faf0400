import { mergeCommonParamsForNewApi } from '@/Backend/CommonParams';
import { defineClient, get, post } from '@/Backend/client';
import { type Fields, isAnswered } from '@/Backend/http';
import { signOn } from '@/Backend/signOn';
import type { PickedPicture } from '@/Platform/photoPicker';
import type { ProfileParams } from './MyProfileRedux';

/** These forms hold the member's own fields alone. */
const form = (own: Fields) => ({ form: own, common: (fields: Fields = {}) => fields });

/** The member's profile. Several features read it, each what is its own. */
const VxProfileApi = defineClient(
  {
    baseUrl: 'VX_PROFILE_API_BASE_URL',
    common: mergeCommonParamsForNewApi,
    headers: (state) => ({ Authorization: signOn.held(state) ?? '' }),
    token: signOn,
  },
  {
    getProfile: () => get('vornix/profile'),
    updateMyProfile: (params: ProfileParams) => post('vornix/updateprofile', form(params)),
    /** Its answer may only be slow: a picture takes a while. */
    uploadAvatar: (image: PickedPicture) =>
      post('vornix/uploadavatar', { retries: isAnswered, ...form({ image }) }),
  },
);

export const vxProfileApi = VxProfileApi.create();
