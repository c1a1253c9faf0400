import type { StoreState } from '@/Store/state';
import { accountSlot } from './accountSlot';
import type { TokenOptions } from './client';
import type { ApiResponse } from './http';
import { fields, number, text } from './parsers';

const readRefusal = fields({ code: number, msg: text });

/** For the services that go by the single sign-on. They refuse its token in an answer with status 200. */
export const ssoToken = {
  signIn: 'sso',
  getToken: (state: StoreState) => accountSlot.get().authorization(state),
  isRejected({ data }: ApiResponse): boolean {
    try {
      const { code, msg } = readRefusal(data);
      return code === 200 && msg === 'fail';
    } catch {
      return false;
    }
  },
} satisfies TokenOptions;
