import { useEffect, useEffectEvent } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { getBirthday } from '@/I18n/DateUtils';
import { useTexts } from '@/I18n/translator';
import { navigate as navigateAtOnce } from '@/Navigation/actions';
import { useNavigation } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { isLoggedIn } from '../AuthSelectors';
import { MyProfileActions } from '../MyProfileRedux';
import { AvatarContainer } from './AvatarContainer';
import { genderLabel } from './GenderOptions';
import { ProfileInfoRow } from './ProfileInfoRow';

/** The member as others see him. Each row opens the screen that changes it. */
export function ProfileScreen() {
  const t = useTexts();
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { navigate } = useNavigation();
  const isSignedIn = useSelector(({ auth }) => isLoggedIn(auth));
  const { profile, fetching } = useSelector(({ vxProfile }) => vxProfile);

  const open = useEffectEvent(() => {
    // At once: later the reader may have gone on.
    if (!isSignedIn) dispatch(navigateAtOnce('Auth', {}));
    // The start may have had no network.
    else if (!profile && !fetching) dispatch(MyProfileActions.getProfileRequest());
  });
  useEffect(() => open(), []);

  return (
    <View style={style.screen}>
      {profile && (
        <ScrollView>
          <AvatarContainer avatar={profile.avatar} />
          <View style={style.section}>
            <Text allowFontScaling={false} style={style.sectionTitle}>
              {t('memberInfoTitle')}
            </Text>
          </View>
          <ProfileInfoRow
            label={t('userName')}
            value={profile.name ?? ''}
            onClickPress={() => navigate('EditNickname')}
          />
          <ProfileInfoRow
            label={t('gender')}
            value={genderLabel(profile.gender, t)}
            onClickPress={() => navigate('EditGender')}
          />
          <ProfileInfoRow
            label={t('dob')}
            value={getBirthday(profile.dateOfBirth)}
            onClickPress={() => navigate('EditDob')}
          />
        </ScrollView>
      )}
      <ToastContainer />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  screen: {
    flex: 1,
    marginBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: colors.background,
  },
  section: {
    height: 33,
    justifyContent: 'center',
    paddingHorizontal: Metrics.mediumSpace,
    backgroundColor: colors.foreground2,
  },
  sectionTitle: { ...style.p3, color: colors.secondaryText },
}));
