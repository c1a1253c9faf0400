import type { StoreState } from '@/Store/state';
import { accountSlot } from './accountSlot';
import type { TokenOptions } from './client';
import type { ApiResponse } from './http';
import { fields, number, text } from './parsers';

const parseRejection = fields({ code: number, msg: text });

/**
 * Token options for services that accept the SSO token. These services also respond with status 200 if they reject the
 * token, so `isRejected` checks the response body.
 */
export const ssoToken = {
  signIn: 'sso',
  getToken: (state: StoreState) => accountSlot.get().authorization(state),
  isRejected({ data }: ApiResponse): boolean {
    try {
      const { code, msg } = parseRejection(data);
      return code === 200 && msg === 'fail';
    } catch {
      return false;
    }
  },
} satisfies TokenOptions;
