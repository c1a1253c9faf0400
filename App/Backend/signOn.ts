import type { StoreState } from '@/Store/state';
import type { ReaderToken } from './client';
import type { ApiResponse } from './http';
import { memberSlots } from './memberSlots';
import { fields, number, text } from './read';

const readRefusal = fields({ code: number, msg: text });

/** For the services that go by the single sign-on. They refuse its token in an answer with status 200. */
export const signOn = {
  of: 'signOn',
  held: (state: StoreState) => memberSlots.get().authorization(state),
  isRefused({ data }: ApiResponse): boolean {
    try {
      const { code, msg } = readRefusal(data);
      return code === 200 && msg === 'fail';
    } catch {
      return false;
    }
  },
} satisfies ReaderToken;
