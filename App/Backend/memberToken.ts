import type { StoreState } from '@/Store/state';
import { accountSlot } from './accountSlot';
import type { TokenOptions } from './client';

/** For the services that go by the member's own token. */
export const memberToken = {
  signIn: 'member',
  getToken: (state: StoreState) => accountSlot.get().userJwt(state),
} satisfies TokenOptions;
