/*
 * Shows the name, gender and birthday held in the `vxProfile` state and starts a load when that
 * state is empty. On mount it sends a signed-out user to `Auth`, or requests a profile that is
 * neither present nor being fetched. Until a profile arrives the user sees an empty menu, or a
 * retry button once a fetch has ended without one. The rows only navigate, and edited values come
 * back through the same store state.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { MenuPage } from '@/Components/MenuRow/MenuPage';
import { RetryButton } from '@/Components/RetryButton';
import { useOnChangeToTrue } from '@/Components/useOnChangeToTrue';
import { getBirthday } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import { navigate as navigateAction } from '@/Navigation/actions';
import { useNavigation } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { hasSsoSession } from '../Sso/AuthSelectors';
import { useCloseScreenAfterSignOut } from '../useCloseScreenAfterSignOut';
import { AvatarContainer } from './AvatarContainer';
import { getGenderLabel } from './GenderOptions';
import { MyProfileActions } from './MyProfileRedux';
import { ProfileInfoRow } from './ProfileInfoRow';

/** The user's public profile. Each row opens the screen that edits the field. */
export function ProfileScreen() {
  const t = useTranslate();
  const dispatch = useDispatch();
  const { navigate } = useNavigation();
  const isSignedIn = useSelector(({ auth }) => hasSsoSession(auth));
  const { profile, fetching } = useSelector(({ vxProfile }) => vxProfile);
  useCloseScreenAfterSignOut('sso');

  const load = () => void dispatch(MyProfileActions.getProfileRequest());
  // As an effect event this reads the current values without making them dependencies, so a later
  // sign-in or profile change doesn't run the check again.
  const onMount = useEffectEvent(() => {
    // Don't use `navigate` of `useNavigation`: it waits 200 ms, and the user could open another screen meanwhile.
    if (!isSignedIn) dispatch(navigateAction('Auth', {}));
    // The profile is missing if the device was offline at the app start.
    else if (!profile && !fetching) load();
  });
  useEffect(() => onMount(), []);
  // `fetching` is also false before the first request starts. Without this flag, a signed-in user
  // with no profile would see the retry button on the very first render.
  const [hasFetched, setFetched] = useState(false);
  useOnChangeToTrue(!fetching, () => setFetched(true));

  if (!profile) {
    // While a retry has `fetching` set to true, this is false again and the empty menu replaces
    // the button.
    const hasFailed = isSignedIn && hasFetched && !fetching;
    return hasFailed ? <RetryButton onPress={load} /> : <MenuPage sections={[]} />;
  }
  return (
    <MenuPage
      header={<AvatarContainer avatar={profile.avatar} />}
      sections={[
        {
          key: 'member',
          title: t('memberInfoTitle'),
          rows: [
            <ProfileInfoRow
              key="name"
              label={t('userName')}
              value={profile.name ?? ''}
              onClickPress={() => navigate('EditNickname')}
            />,
            <ProfileInfoRow
              key="gender"
              label={t('gender')}
              value={getGenderLabel(profile.gender, t)}
              onClickPress={() => navigate('EditGender')}
            />,
            <ProfileInfoRow
              key="dateOfBirth"
              label={t('dob')}
              value={getBirthday(profile.dateOfBirth)}
              onClickPress={() => navigate('EditDob')}
            />,
          ],
        },
      ]}
    />
  );
}
