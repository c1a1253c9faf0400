import { type PlainTextKey, useTranslate } from '@/I18n/translator';
import type { BindParams } from '@/Navigation/RouteParams';
import { useNavigation } from '@/Navigation/useNavigation';
import { useSelector } from '@/Store/hooks';
import { getSignInState, type SignInState } from './signInState';

type Prompt = {
  text?: PlainTextKey;
  label: PlainTextKey;
  route: 'Auth' | 'Login' | 'BindPhoneNumber';
};

const prompts: Record<Exclude<SignInState, 'member'> | 'expiredWithoutPhone', Prompt> = {
  guest: { label: 'notiCenterLoginButtonText', route: 'Auth' },
  ssoOnly: { label: 'bindPhone', route: 'BindPhoneNumber' },
  expiredMember: {
    text: 'currencyErrorAccessTokenExpired',
    label: 'phoneLogin',
    route: 'BindPhoneNumber',
  },
  expiredWithoutPhone: {
    text: 'currencyErrorAccessTokenExpired',
    label: 'notiCenterLoginButtonText',
    route: 'Login',
  },
};

/**
 * For pages that only members can use. Returns a sign-in prompt for all other users, and undefined for members.
 *
 * `invitation`: the text for users who aren't members yet.
 */
export function useMembershipPrompt(invitation: PlainTextKey) {
  const t = useTranslate();
  const { navigate } = useNavigation();
  const signInState = useSelector(getSignInState);
  const hasPhone = useSelector(({ session }) => Boolean(session.profile?.phone));
  if (signInState === 'member') return undefined;

  // This member has no phone number, so the last sign-in used another method. Offer all login methods.
  const isWithoutPhone = signInState === 'expiredMember' && !hasPhone;
  const {
    text = invitation,
    label,
    route,
  } = prompts[isWithoutPhone ? 'expiredWithoutPhone' : signInState];
  return {
    text: t(text),
    label: t(label),
    openSignIn: (params: BindParams = {}) => navigate(route, params),
  };
}
