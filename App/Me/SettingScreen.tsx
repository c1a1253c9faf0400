/*
 * Shows the settings menu: links to the push and autoplay screens, a dark mode switch and a
 * sign-out row. Opening it also runs `disablePushIfBlocked` with the store. Rows that don't apply
 * are passed on as false: the switch where `isNativeSystemDarkMode` holds, and the sign-out row
 * for guests, for whom `useSignOut` returns undefined.
 */
import { useEffect } from 'react';
import { MenuPage } from '@/Components/MenuRow/MenuPage';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import { isNativeSystemDarkMode } from '@/Platform/Display/systemDarkMode';
import { os } from '@/Platform/os';
import { disablePushIfBlocked, UserSettingActions } from '@/Settings';
import { useStore } from '@/Store/hooks';
import { useTheme } from '@/Themes/ThemeContext';
import { useSignOut } from './useSignOut';

export function SettingScreen() {
  const t = useTranslate();
  const store = useStore();
  const { navigate } = useNavigation();
  const { theme } = useTheme();
  const signOut = useSignOut();
  // `void` drops the result, because React takes what an effect returns for its cleanup function.
  // The effect depends on the store object and not on its state, so state changes don't repeat it.
  useEffect(() => void disablePushIfBlocked(store), [store]);

  return (
    <MenuPage
      sections={[
        {
          key: 'account settings',
          rows: [
            {
              key: 'push setting',
              label: t('pushSetting'),
              isTopItem: true,
              onPressRow: () => navigate('NotificationSetting'),
            },
            {
              key: 'autoplay setting',
              label: t('autoplaySettingTitle'),
              onPressRow: () => navigate('AutoplaySetting'),
            },
            !isNativeSystemDarkMode && {
              key: 'dark mode',
              label: t(`darkMode.${os}`),
              rightComponent: 'switch',
              switchValue: theme.name === 'dark',
              // The action carries no value, so the one from the switch is ignored; the shown
              // position follows `theme`.
              onSwitchValueChange: () => store.dispatch(UserSettingActions.toggleDarkMode()),
            },
          ],
        },
        {
          key: 'logout',
          rows: [
            !!signOut && {
              key: 'logout',
              label: t('logout'),
              isTopItem: true,
              onPressRow: signOut,
            },
          ],
        },
      ]}
    />
  );
}
