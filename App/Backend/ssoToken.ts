import type { StoreState } from '@/Store/state';
import { accountSlot } from './accountSlot';
import type { TokenOptions } from './client';
import type { ApiResponse } from './http';
import { fields, number, text } from './parsers';

const parseRejection = fields({ code: number, msg: text });

/** Token options for services that accept the SSO token. */
export const ssoToken = {
  signIn: 'sso',
  getToken: (state: StoreState) => accountSlot.get().authorization(state),
  // These services respond with status 200 even if they reject the token, so check the response body.
  isRejected({ data }: ApiResponse): boolean {
    try {
      const { code, msg } = parseRejection(data);
      return code === 200 && msg === 'fail';
    } catch {
      return false;
    }
  },
} satisfies TokenOptions;
