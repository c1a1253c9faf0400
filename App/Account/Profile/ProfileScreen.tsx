import { useEffect, useEffectEvent, useState } from 'react';
import { MenuPage } from '@/Components/MenuRow/MenuPage';
import { RetryButton } from '@/Components/RetryButton';
import { useOnChangeToTrue } from '@/Components/useOnChangeToTrue';
import { getBirthday } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import { navigate as navigateAtOnce } from '@/Navigation/actions';
import { useNavigation } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { isSignedOn } from '../SignOn/AuthSelectors';
import { useCloseAfterSignOut } from '../useCloseAfterSignOut';
import { AvatarContainer } from './AvatarContainer';
import { genderLabel } from './GenderOptions';
import { MyProfileActions } from './MyProfileRedux';
import { ProfileInfoRow } from './ProfileInfoRow';

/** The member as others see him. Each row opens the screen that changes it. */
export function ProfileScreen() {
  const t = useTranslate();
  const dispatch = useDispatch();
  const { navigate } = useNavigation();
  const isSignedIn = useSelector(({ auth }) => isSignedOn(auth));
  const { profile, fetching } = useSelector(({ vxProfile }) => vxProfile);
  useCloseAfterSignOut('sso');

  const load = () => void dispatch(MyProfileActions.getProfileRequest());
  const open = useEffectEvent(() => {
    // At once: later the reader may have gone on.
    if (!isSignedIn) dispatch(navigateAtOnce('Auth', {}));
    // The start may have had no network.
    else if (!profile && !fetching) load();
  });
  useEffect(() => open(), []);
  const [isAnswered, setAnswered] = useState(false);
  useOnChangeToTrue(!fetching, () => setAnswered(true));

  if (!profile) {
    const hasFailed = isSignedIn && isAnswered && !fetching;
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
              value={genderLabel(profile.gender, t)}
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
