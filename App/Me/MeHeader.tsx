import { useSyncExternalStore } from 'react';
import { Image, Text, View } from 'react-native';
import { isSignedOn } from '@/Account';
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
import type { useMeTaps } from './useMeActions';

type Props = { taps: ReturnType<typeof useMeTaps> };

/** Who reads, and what day it is. */
export function MeHeader({ taps }: Props) {
  const style = useThemeStyle(styles);
  return (
    <View style={style.header}>
      <View style={style.reader}>
        <Avatar onPress={taps.avatar} />
        <Name taps={taps} />
      </View>
      <Today />
    </View>
  );
}

function Avatar({ onPress }: { onPress: () => void }) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const profile = useSelector(({ vxProfile }) => vxProfile.profile);
  return (
    <Button label={t('myAccount')} onPress={onPress} style={style.avatar}>
      {profile?.avatar ? (
        <RemoteImage
          source={{ uri: getUrlWithProtocol(profile.avatar) }}
          defaultSource={Images.icoNavProfileMember}
          style={style.picture}
        />
      ) : (
        <Image
          source={profile ? Images.icoNavProfileMember : Images.invalidName}
          style={style.picture}
        />
      )}
    </Button>
  );
}

function Name({ taps }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const isSignedIn = useSelector(({ auth }) => isSignedOn(auth));
  const name = useSelector(({ vxProfile }) => vxProfile.profile?.name) || t('zabrouser');
  if (!isSignedIn) {
    return (
      <Button label={t('login')} onPress={taps.login} {...testProps('MeScreen-login-touch')}>
        <Text allowFontScaling={false} style={style.login}>
          {t('login')}
        </Text>
      </Button>
    );
  }
  return (
    <Button label={`${name} ${t('ugcMyStage')}`} onPress={taps.profile} style={style.names}>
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

const startOfToday = () => new Date().setHours(0, 0, 0, 0);

/** The tab stays for days. Whatever happens in the app, its return from the background too, is told to the store. */
function Today() {
  useTranslate();
  const style = useThemeStyle(styles);
  const today = useSyncExternalStore(useStore().subscribe, startOfToday);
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
  reader: { width: '70%', flexDirection: 'row', alignItems: 'center' },
  avatar: { marginHorizontal: Metrics.smallSpace },
  picture: {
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
