/*
 * Lays out the Me tab: the header above a menu whose rows call the handlers from
 * `useMePressHandlers`. One set of handlers serves header and rows alike, so the name and the
 * account row run the same function. The tracking permission supplies the state and the action of
 * a row that appears only where `shouldCheckIDFA()` holds. Mounting the screen reports its first
 * view.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { MenuPage } from '@/Components/MenuRow/MenuPage';
import { useTranslate } from '@/I18n/translator';
import { shouldCheckIDFA } from '@/Platform/device';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { useTrackingPermission } from '@/Settings';
import { useSelector } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { MeHeader } from './MeHeader';
import { trackMeScreenView } from './meTracking';
import { useMePressHandlers } from './useMePressHandlers';

/** The third tab: the user's account, bookmarks and settings. */
export function MeScreen() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const actions = useMePressHandlers();
  // Called on each render, because hooks can't be conditional, though its result is used only if
  // `hasTrackingSetting` is true.
  const tracking = useTrackingPermission();
  const hasRedDot = useSelector(({ language }) => language.isRedDotAccountSettingEnabled);
  // The empty list makes this run on mount and not on later renders. It also gives `getScreenName`
  // its value, which the tab's route uses from then on.
  useEffect(trackMeScreenView, []);

  // The label is both shown and put into the test id, so ids change with the language: `About`
  // gives `me-screen-About-row`. Rows that need more fields, such as `showRedDot`, spread the
  // result.
  const row = (key: string, label: string, leftIcon: BundledImage, onPressRow: () => void) => ({
    key,
    label,
    leftIcon,
    onPressRow,
    testID: `me-screen-${label}-row`,
  });
  // Guards both the permission row and the note below it, so the note can't appear without the row
  // it explains.
  const hasTrackingSetting = shouldCheckIDFA();
  return (
    <View style={style.screen}>
      <MeHeader actions={actions} />
      <MenuPage
        style={style.page}
        sections={[
          {
            key: 'account related',
            title: t('memberCenterSections.accountRelated'),
            rows: [
              row('my bookmark', t('myBookmark'), Images.vxMyBookmark, actions.openBookmarks),
              row('my fellow', t('myFellow'), Images.vxMyFollow, actions.openFollows),
              row('my funs', t('myFuns'), Images.vxMyFuns, actions.openFans),
              row('my account', t('myAccount'), Images.vxAccount, actions.openProfile),
              {
                ...row('settings', t('accountSettings'), Images.icoSetting, actions.openSettings),
                showRedDot: hasRedDot,
              },
              hasTrackingSetting && {
                ...row(
                  'idfa setting',
                  t('idfa.settingTitle'),
                  Images.icoIdfa,
                  tracking.changePermission,
                ),
                rightComponent: 'arrowWithLabel',
                rightLabel: t(tracking.isAllowed ? 'open' : 'close'),
              },
              hasTrackingSetting && {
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
            rows: [row('about', t('about'), Images.icoAboutUs, actions.openAbout)],
          },
        ]}
      />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  // The tab bar covers the bottom of the screen.
  page: { marginBottom: Metrics.tabBarHeightWithSafeArea, paddingTop: 0 },
  note: { marginTop: 8 },
  noteText: { marginRight: 0, color: colors.secondaryText3 },
}));
