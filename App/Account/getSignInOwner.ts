import type { SignIn } from '@/Backend/accountSlot';
import type { StoreState } from '@/Store/state';
import { memberIdSelector } from './Member/SessionSelectors';
import { getSignOnId } from './SignOn/AuthSelectors';

/** Whose sign-in is held, also after his token was renewed. One that names nobody is its own name. */
const holders: Record<SignIn, (state: StoreState) => string | null> = {
  sso: ({ auth }) => getSignOnId(auth) ?? auth.authorization,
  member: (state) => memberIdSelector(state) ?? state.session.profile?.userJwt ?? null,
};

export const getSignInOwner = (signIn: SignIn, state: StoreState) => holders[signIn](state);
