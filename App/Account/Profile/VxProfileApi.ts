import { mergeCommonParamsForNewApi } from '@/Backend/CommonParams';
import { defineClient, get, post } from '@/Backend/client';
import type { Fields } from '@/Backend/http';
import { ssoToken } from '@/Backend/ssoToken';
import type { PickedImage } from '@/Platform/Media/photoPicker';
import type { ProfileParams } from './MyProfileRedux';

/** Returns options that send only these form fields, without the common parameters that the client adds by default. */
const createFormRequestOptions = (formFields: Fields) => ({
  form: formFields,
  common: (fields: Fields = {}) => fields,
});

/** The API for the user's profile. It returns unparsed responses, because each feature needs different fields. */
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
      post('vornix/updateprofile', { retry: true, ...createFormRequestOptions(params) }),
    uploadAvatar: (image: PickedImage) =>
      post('vornix/uploadavatar', createFormRequestOptions({ image })),
  },
);

export const vxProfileApi = VxProfileApi.create();
