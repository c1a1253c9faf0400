import type { StoreState } from '@/Store/state';
import { accountSlot } from './accountSlot';
import type { TokenOptions } from './client';

/** Token options for services that accept the member's JWT. */
export const memberToken = {
  signIn: 'member',
  getToken: (state: StoreState) => accountSlot.get().userJwt(state),
} satisfies TokenOptions;
