/*
 * Draws the header of the Me tab from parts that select their own state, so a change of the
 * profile or the sign-in is picked up by the parts that read it and not by the whole header. The
 * avatar and the name get their handlers from the parent through `actions`. The date comes from
 * the clock and is checked again on store updates.
 */
import { useSyncExternalStore } from 'react';
import { Image, Text, View } from 'react-native';
import { hasSsoSession } from '@/Account';
import { Button } from '@/Components/Button';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { testProps } from '@/Components/testProps';
import { getFormatedDate, getWeekday } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import { getUrlWithProtocol } from '@/Links';
import { systemFont } from '@/Platform/Display/font';
import { useSelector, useStore } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { useMePressHandlers } from './useMePressHandlers';

type Props = { actions: ReturnType<typeof useMePressHandlers> };

/** The user's avatar and name, and the date. */
export function MeHeader({ actions }: Props) {
  const style = useThemeStyle(styles);
  return (
    <View style={style.header}>
      <View style={style.user}>
        <Avatar onPress={actions.pressAvatar} />
        <UserName actions={actions} />
      </View>
      <CurrentDate />
    </View>
  );
}

function Avatar({ onPress }: { onPress: () => void }) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  // Three cases: a profile with an avatar shows the remote image, a profile without one shows the
  // member icon, and no profile at all shows `Images.invalidName`.
  const profile = useSelector(({ vxProfile }) => vxProfile.profile);
  return (
    <Button label={t('myAccount')} onPress={onPress} style={style.avatar}>
      {profile?.avatar ? (
        <RemoteImage
          source={{ uri: getUrlWithProtocol(profile.avatar) }}
          defaultSource={Images.icoNavProfileMember}
          style={style.avatarImage}
        />
      ) : (
        <Image
          source={profile ? Images.icoNavProfileMember : Images.invalidName}
          style={style.avatarImage}
        />
      )}
    </Button>
  );
}

function UserName({ actions }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const isSignedIn = useSelector(({ auth }) => hasSsoSession(auth));
  // Sign-in comes from `auth` and the name from `vxProfile`, so a signed-in user may have no
  // profile here. `||` covers that, and also an empty name, with the translated fallback.
  const name = useSelector(({ vxProfile }) => vxProfile.profile?.name) || t('zabrouser');
  if (!isSignedIn) {
    return (
      <Button label={t('login')} onPress={actions.openLogin} {...testProps('MeScreen-login-touch')}>
        <Text allowFontScaling={false} style={style.login}>
          {t('login')}
        </Text>
      </Button>
    );
  }
  // Both texts share one button, so its label joins them.
  return (
    <Button label={`${name} ${t('ugcMyStage')}`} onPress={actions.openProfile} style={style.names}>
      <Text
        allowFontScaling={false}
        numberOfLines={1}
        style={style.name}
        {...testProps('MeScreen-username-text')}
      >
        {name}
      </Text>
      <Text
        allowFontScaling={false}
        style={style.profile}
        {...testProps('MeScreen-userProfile-text')}
      >
        {t('ugcMyStage')}
      </Text>
    </Button>
  );
}

/**
 * Local midnight as a number of milliseconds. `useSyncExternalStore` compares snapshots with
 * `Object.is`, so calls on the same day must return an equal value; a new `Date` object would
 * differ on each call and keep the component rendering.
 */
const getStartOfToday = () => new Date().setHours(0, 0, 0, 0);

/** Shows today's date. Updated after each Redux action, because the app may stay open for days. */
function CurrentDate() {
  useTranslate();
  const style = useThemeStyle(styles);
  // The store only serves as a trigger: after a dispatch the snapshot is computed again, and a
  // render follows just when it has moved to another day. Actions at 09:00 and 17:00 give the same
  // midnight; one at 00:01 gives the next.
  const today = useSyncExternalStore(useStore().subscribe, getStartOfToday);
  return (
    <View style={style.dates}>
      <Text allowFontScaling={false} style={style.date}>
        {getWeekday(today)}
      </Text>
      <Text allowFontScaling={false} style={style.date}>
        {getFormatedDate(today)}
      </Text>
    </View>
  );
}

/**
 * Added to both the height and the top padding of the header, so its content area stays 79 high
 * whatever the inset is.
 */
const top = Metrics.statusBarHeight + Metrics.topSafeAreaPadding;

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  header: {
    height: 79 + top,
    flexDirection: 'row',
    alignItems: 'center',
    paddingTop: top,
    paddingHorizontal: Metrics.smallSpace,
    backgroundColor: colors.foreground,
  },
  user: { width: '70%', flexDirection: 'row', alignItems: 'center' },
  avatar: { marginHorizontal: Metrics.smallSpace },
  avatarImage: {
    width: Metrics.largeIconDimen,
    height: Metrics.largeIconDimen,
    borderRadius: Metrics.largeIconDimen / 2,
  },
  names: { flexShrink: 1 },
  name: { ...style.p1, fontSize: 16, textAlign: 'left', color: colors.primaryText },
  profile: { ...style.link, ...systemFont, fontSize: 12, color: colors.secondaryText2 },
  login: { ...systemFont, fontSize: 18, color: colors.highlight },
  dates: { width: '30%' },
  date: { ...systemFont, fontSize: 12, textAlign: 'right', color: colors.secondaryText2 },
}));
