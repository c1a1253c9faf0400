import type { SignIn } from '@/Backend/accountSlot';
import type { StoreState } from '@/Store/state';
import { memberIdSelector } from './Member/SessionSelectors';
import { getSsoAccountId } from './Sso/AuthSelectors';

/** These functions return the account ID of a session, or its token if the account ID is unknown. */
const userIdGetters: Record<SignIn, (state: StoreState) => string | null> = {
  sso: ({ auth }) => getSsoAccountId(auth) ?? auth.authorization,
  member: (state) => memberIdSelector(state) ?? state.session.profile?.userJwt ?? null,
};

/** Identifies the user of the SSO session or the member session. Stays the same when tokens are renewed. */
export const getAccountIdOrToken = (signIn: SignIn, state: StoreState) =>
  userIdGetters[signIn](state);
