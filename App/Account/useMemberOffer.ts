import { type PlainTextKey, useTexts } from '@/I18n/translator';
import type { BindParams } from '@/Navigation/RouteParams';
import { useNavigation } from '@/Navigation/useNavigation';
import { useSelector } from '@/Store/hooks';
import { type Standing, standingOf } from './standing';

type Offer = { text?: PlainTextKey; label: PlainTextKey };

const offers: Record<Exclude<Standing, 'member'>, Offer> = {
  guest: { label: 'notiCenterLoginButtonText' },
  signedOn: { label: 'bindPhone' },
  lapsedMember: { text: 'currencyErrorAccessTokenExpired', label: 'phoneLogin' },
};

/**
 * What a page that needs a member says to who is none, or has to show himself again, and what its button then does;
 * nothing for a member. `invitation` tells a newcomer what he would get. He comes back to the page.
 */
export function useMemberOffer(invitation: PlainTextKey) {
  const t = useTexts();
  const { navigate } = useNavigation();
  const standing = useSelector(standingOf);
  const hasPhone = useSelector(({ session }) => Boolean(session.profile?.phone));
  if (standing === 'member') return undefined;

  const { text = invitation, label } = offers[standing];
  return {
    text: t(text),
    label: t(label),
    accept(params: BindParams = {}) {
      if (standing === 'guest') navigate('Auth', {});
      // As he did before.
      else if (standing === 'lapsedMember' && !hasPhone) navigate('Login', {});
      else navigate('BindPhoneNumber', params);
    },
  };
}
