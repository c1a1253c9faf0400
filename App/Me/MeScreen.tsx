import { useEffect } from 'react';
import { View } from 'react-native';
import { MenuPage } from '@/Components/MenuRow/MenuPage';
import { useTranslate } from '@/I18n/translator';
import { shouldCheckIDFA } from '@/Platform/device';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { useTrackingStatus } from '@/Settings';
import { useSelector } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { MeHeader } from './MeHeader';
import { trackMeView } from './meTracking';
import { useMeTaps } from './useMeActions';

/** The third tab: what is the reader's own. */
export function MeScreen() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const taps = useMeTaps();
  const tracking = useTrackingStatus();
  const hasRedDot = useSelector(({ language }) => language.isRedDotAccountSettingEnabled);
  useEffect(trackMeView, []);

  const row = (key: string, label: string, leftIcon: BundledImage, onPressRow: () => void) => ({
    key,
    label,
    leftIcon,
    onPressRow,
    testID: `me-screen-${label}-row`,
  });
  const isAsked = shouldCheckIDFA();
  return (
    <View style={style.screen}>
      <MeHeader taps={taps} />
      <MenuPage
        style={style.page}
        sections={[
          {
            key: 'account related',
            title: t('memberCenterSections.accountRelated'),
            rows: [
              row('my bookmark', t('myBookmark'), Images.vxMyBookmark, taps.bookmarks),
              row('my fellow', t('myFellow'), Images.vxMyFollow, taps.follows),
              row('my funs', t('myFuns'), Images.vxMyFuns, taps.fans),
              row('my account', t('myAccount'), Images.vxAccount, taps.profile),
              {
                ...row('settings', t('accountSettings'), Images.icoSetting, taps.settings),
                showRedDot: hasRedDot,
              },
              isAsked && {
                ...row(
                  'idfa setting',
                  t('idfa.settingTitle'),
                  Images.icoIdfa,
                  tracking.changePermission,
                ),
                rightComponent: 'arrowWithLabel',
                rightLabel: t(tracking.isAllowed ? 'open' : 'close'),
              },
              isAsked && {
                key: 'idfa setting description',
                label: t('idfa.settingDescription'),
                overrideContainerStyle: style.note,
                overrideLabelStyle: style.noteText,
              },
            ],
          },
          {
            key: 'others',
            title: t('memberCenterSections.others'),
            rows: [row('about', t('about'), Images.icoAboutUs, taps.about)],
          },
        ]}
      />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  // The tab bar lies over the screen.
  page: { marginBottom: Metrics.tabBarHeightWithSafeArea, paddingTop: 0 },
  note: { marginTop: 8 },
  noteText: { marginRight: 0, color: colors.secondaryText3 },
}));
