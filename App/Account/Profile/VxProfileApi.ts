import { mergeCommonParamsForNewApi } from '@/Backend/CommonParams';
import { defineClient, get, post } from '@/Backend/client';
import { type Fields, isOutcomeKnown } from '@/Backend/http';
import { ssoToken } from '@/Backend/ssoToken';
import type { PickedImage } from '@/Platform/Media/photoPicker';
import type { ProfileParams } from './MyProfileRedux';

/** Creates request options for a form. `common` leaves out the fields that all other requests contain. */
const createFormOptions = (ownFields: Fields) => ({
  form: ownFields,
  common: (fields: Fields = {}) => fields,
});

/** The user's profile. Several features use it, and each one parses only the fields that it needs. */
const VxProfileApi = defineClient(
  {
    baseUrl: 'VX_PROFILE_API_BASE_URL',
    common: mergeCommonParamsForNewApi,
    headers: (state) => ({ Authorization: ssoToken.getToken(state) ?? '' }),
    token: ssoToken,
  },
  {
    getProfile: () => get('vornix/profile'),
    updateMyProfile: (params: ProfileParams) =>
      post('vornix/updateprofile', createFormOptions(params)),
    /** No retry if the response is missing: the server may still be processing the image. */
    uploadAvatar: (image: PickedImage) =>
      post('vornix/uploadavatar', { retry: isOutcomeKnown, ...createFormOptions({ image }) }),
  },
);

export const vxProfileApi = VxProfileApi.create();
