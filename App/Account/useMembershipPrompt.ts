import { type PlainTextKey, useTranslate } from '@/I18n/translator';
import type { BindParams } from '@/Navigation/RouteParams';
import { useNavigation } from '@/Navigation/useNavigation';
import { useSelector } from '@/Store/hooks';
import { getSignInState, type SignInState } from './signInState';

type Offer = {
  text?: PlainTextKey;
  label: PlainTextKey;
  route: 'Auth' | 'Login' | 'BindPhoneNumber';
};

const offers: Record<Exclude<SignInState, 'member'> | 'lapsedWithoutPhone', Offer> = {
  guest: { label: 'notiCenterLoginButtonText', route: 'Auth' },
  signedOn: { label: 'bindPhone', route: 'BindPhoneNumber' },
  lapsedMember: {
    text: 'currencyErrorAccessTokenExpired',
    label: 'phoneLogin',
    route: 'BindPhoneNumber',
  },
  lapsedWithoutPhone: {
    text: 'currencyErrorAccessTokenExpired',
    label: 'notiCenterLoginButtonText',
    route: 'Login',
  },
};

/**
 * What a page that needs a member says to who is none, or has to show himself again, and what its button then does;
 * nothing for a member. `invitation` tells a newcomer what he would get. He comes back to the page.
 */
export function useMembershipPrompt(invitation: PlainTextKey) {
  const t = useTranslate();
  const { navigate } = useNavigation();
  const standing = useSelector(getSignInState);
  const hasPhone = useSelector(({ session }) => Boolean(session.profile?.phone));
  if (standing === 'member') return undefined;

  // He shows himself as he did before.
  const isWithoutPhone = standing === 'lapsedMember' && !hasPhone;
  const {
    text = invitation,
    label,
    route,
  } = offers[isWithoutPhone ? 'lapsedWithoutPhone' : standing];
  return {
    text: t(text),
    label: t(label),
    accept: (params: BindParams = {}) => navigate(route, params),
  };
}
