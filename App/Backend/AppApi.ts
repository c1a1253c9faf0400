/*
 * Maps method arguments to a path and options for `get` or `post`; the client from `defineClient`
 * adds the common parameters. Requests on behalf of a signed-in member go through
 * `createMemberRequestOptions`, which takes the token from the store state. The other posts carry
 * their credentials or codes as arguments. Only methods that set `retry` ask for repeated
 * attempts.
 */
import { getDeviceId } from '@/Platform/device';
import type { StoreState } from '@/Store/state';
import { AppConstants } from './AppConstants';
import { accountSlot } from './accountSlot';
import { buildConfig } from './buildConfig';
import { getDevicePlatform, mergeCommonParams } from './CommonParams';
import { defineClient, get, post, type TokenOptions } from './client';
import type { Fields } from './http';

const getDeviceParams = () => ({ device_platform: getDevicePlatform(), device_id: getDeviceId() });
const product_id = AppConstants.PRODUCT_ID;
/**
 * Looks up the account slot on each call, so whatever fills the slot later takes effect without
 * rebuilding the client.
 */
const getAccessToken = (state: StoreState) => accountSlot.get().accessToken(state);
const createMemberRequestOptions = (fields: Fields) => ({
  // The form is a function of the state, so the token is not fixed when the method is called.
  // `user_token` comes after the spread and therefore replaces one in `fields`: 'old' becomes
  // 'current'.
  form: (state: StoreState) => ({ ...fields, user_token: getAccessToken(state) }),
  token: { signIn: 'member', getToken: getAccessToken } satisfies TokenOptions,
});

/**
 * Client for sign-in, the member's profile, and older article and issue lists.
 * In a response, the result code `meta.code` is 200 if the request succeeded.
 */
export const AppApi = defineClient(
  { baseUrl: 'APP_API_BASE_URL', common: mergeCommonParams },
  {
    getVideos: (page = 1) => get('videos/video_list.json', { params: { page } }),

    // Empty form fields are not sent, so a call without arguments sends the method, the platform
    // and the product, but no `auth_id` or `auth_secret`.
    memberLogin: (method = 'email', auth_id = '', auth_secret = '') =>
      post('member/member_login.json', {
        retry: true,
        form: { ...getDeviceParams(), product_id, method, auth_id, auth_secret },
      }),
    // `token` is the caller's argument and goes into the form as it is; the member's access token
    // plays no part here.
    memberResetPassword: (token: string, password: string) =>
      post('member/member_reset_password.json', {
        form: { token, password, method: 'email', ...getDeviceParams(), product_id },
      }),
    memberBindSocialLogin: (
      method: string,
      auth_id: string,
      api_version?: number,
      referral?: string,
    ) =>
      post(
        'member/member_bind_social_login.json',
        createMemberRequestOptions({ method, auth_id, api_version, referral }),
      ),
    memberUnbindLogin: (method: string, api_version = 1) =>
      post('member/member_unbind_login.json', {
        retry: true,
        ...createMemberRequestOptions({ method, api_version }),
      }),
    // The empty object still yields a form with `user_token`, which tells the server whose session
    // to end.
    memberLogout: () =>
      post('member/member_logout.json', { retry: true, ...createMemberRequestOptions({}) }),
    // This body is JSON, so it merges the common parameters itself. Values keep their types and
    // empty ones stay: `accept_tnc` is sent as 0 and `product_id` as 1, where a form would send
    // '1'.
    createMember: (auth_id: string, auth_secret: string) =>
      post('member/member_create.json', {
        json: mergeCommonParams({
          auth_id,
          auth_secret,
          method: 'email',
          accept_tnc: 0,
          ...getDeviceParams(),
          product_id,
        }),
      }),

    verifyEmail: (emailtoken: string, api_version = 1) =>
      post('member/member_verify_email.json', {
        form: { emailtoken, api_version },
      }),
    // Sets no `retry`, unlike `memberLogin`, because a repeated request could send a second code.
    requestOtp({ method, authId, action, isCheckUsed }: OtpRequest) {
      const fields = {
        method,
        auth_id: authId,
        action,
        is_check_used: isCheckUsed,
        redirect_url: buildConfig.WEBVIEW_BASE_URL,
      };
      // Don't sign in with a previous member's token: the server would bind the phone number to that member.
      const isSignIn = action === 'authenticate';
      // With 'authenticate' the form has no `user_token`. Any other action, such as 'bind', adds
      // the current member's token; if that is null, the field is left out.
      return post(
        'member/member_request_otp',
        isSignIn ? { form: fields } : createMemberRequestOptions(fields),
      );
    },
    verifyOtp: ({ method, authId, token }: { method: string; authId: string; token: string }) =>
      post('member/member_verify_otp', {
        form: { method, auth_id: authId, token, product_id, ...getDeviceParams() },
      }),

    // Fields with an empty string are dropped from the form: a `last_name` of '' is not sent,
    // while `first_name` is.
    updateProfile: (profile: Fields) =>
      post('member/member_update_profile', {
        retry: true,
        ...createMemberRequestOptions(profile),
      }),
    /** Fetches the profile by sending an empty update: the server responds to each update with the profile. */
    getProfile: () => post('member/member_update_profile', createMemberRequestOptions({})),

    getArticle: (artid = '') => get('api/article.json', { params: { artid, showAll: 1 } }),
    // The ids travel as one comma-separated parameter: ['7', '9'] becomes '7,9', and an empty list
    // becomes an empty string.
    getArticles: (ids: readonly string[] = [], page = 1) =>
      get('api/member_bookmark_list.json', { params: { article_ids: ids.join(), page } }),
    getIssues: (page = 1) => get('api/app_issue_list.json', { params: { page } }),
    getSearchResult: (search_key: string, sort: string, page = 1) =>
      get('api/search.json', { params: { search_key, sort, page } }),
    loadAdConfig: () => get('api/appad.json'),
  },
);

/**
 * `requestOtp` translates these names to the server's, such as `authId` to `auth_id`.
 */
type OtpRequest = {
  method: 'phone' | 'email';
  authId: string;
  /**
   * Decides whether the member's token is sent: only the exact value 'authenticate' leaves it out.
   */
  action: string;
  /** "1" makes the server reject a phone number or email address that another member uses. */
  isCheckUsed?: '0' | '1';
};
