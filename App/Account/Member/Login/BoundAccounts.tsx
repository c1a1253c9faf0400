/*
 * Lists the phone number, the email address and the social logins of the member, and lets the
 * member change each of them. The contact rows open a binding screen, whereas the social rows bind
 * or unbind in place through a switch. The switches take their value from `profile` in the store,
 * so an action dispatched here becomes visible only once the profile has changed.
 */
import { MenuPage } from '@/Components/MenuRow/MenuPage';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import type { SocialMethod } from '@/Platform/socialSignIn';
import { useDispatch, useSelector } from '@/Store/hooks';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Images } from '@/Themes/Images';
import { ThemedSwitch } from '@/Themes/ThemedSwitch';
import { SessionActions } from '../SessionRedux';
import { hasMemberSession } from '../SessionUtils';
import { getVerifiedEmailOrPlaceholder, getVerifiedPhoneOrPlaceholder } from './contactLabels';
import { useSocialSignIn } from './useSocialSignIn';

/**
 * `method` is both the row key and the value compared with `profile.logins`. `as const` keeps the
 * literal types that `bind` and `t` need.
 */
const socials = [
  { method: 'facebook', label: 'bindedFacebook', icon: Images.facebookIcon },
  { method: 'google', label: 'bindedGoogle', icon: Images.googleIcon },
] as const;

/** The login methods that are bound to the member's account. */
export function BoundAccounts() {
  const t = useTranslate();
  const dispatch = useDispatch();
  const { navigate } = useNavigation();
  const { profile, accessToken } = useSelector(({ session }) => session);
  const isMember = useSelector(({ session }) => hasMemberSession(session));
  const { requestToken, googleToken } = useSocialSignIn();

  // A Google token that is already at hand is reused, so the user is not asked again. For Facebook
  // `storedToken` is null, and `??` then requests a token each time. Without a token nothing is
  // dispatched and the switch stays off.
  const bind = async (method: SocialMethod) => {
    const storedToken = method === 'google' ? googleToken : null;
    const token = storedToken ?? (await requestToken(method));
    if (token) dispatch(SessionActions.bindSocialLoginRequest(method, token));
  };

  // Returns undefined instead of a handler when there is no member session, so the contact rows
  // get no press action. The switches follow a different condition, the access token.
  const whenMember = (open: () => void) => (isMember ? open : undefined);
  return (
    <MenuPage
      sections={[
        {
          key: 'bindedContacts',
          hasBottomDivider: true,
          rows: [
            {
              key: 'bindedPhoneNumber',
              label: t('bindedPhoneNumber'),
              leftIcon: Images.icoMobile,
              rightComponent: 'label',
              rightLabel: getVerifiedPhoneOrPlaceholder(profile?.phone),
              onPressRow: whenMember(() => navigate('BindPhoneNumber', { manualBind: true })),
            },
            {
              key: 'bindedEmailAddress',
              label: t('bindedEmailAddress'),
              leftIcon: Images.icoEmail,
              rightComponent: 'label',
              rightLabel: getVerifiedEmailOrPlaceholder(profile?.email),
              onPressRow: whenMember(() => navigate('BindEmail')),
            },
          ],
        },
        {
          key: 'bindedSocials',
          hasBottomDivider: true,
          rows: socials.map(({ method, label, icon }) => ({
            key: method,
            label: t(label),
            leftIcon: icon,
            rightComponent: (
              // The switch changes only after the server has bound or unbound the login, because the request can fail.
              <ThemedSwitch
                {...ApplicationStyles.switchTintProps}
                label={t(label)}
                value={profile?.logins.some((login) => login.method === method) ?? false}
                disabled={!accessToken}
                onValueChange={(isOn) => {
                  // `bind` may first have to wait for a token, while unbinding needs only the
                  // method name.
                  if (isOn) bind(method);
                  else dispatch(SessionActions.unbindLoginRequest(method));
                }}
              />
            ),
          })),
        },
      ]}
    />
  );
}
