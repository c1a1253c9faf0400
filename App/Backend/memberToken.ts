import type { StoreState } from '@/Store/state';
import type { ReaderToken } from './client';
import { memberSlots } from './memberSlots';

/** For the services that go by the member's own token. */
export const memberToken = {
  of: 'member',
  held: (state: StoreState) => memberSlots.get().userJwt(state),
} satisfies ReaderToken;
