import { type ReactNode, useEffect, useSyncExternalStore } from 'react';
import { useSelector } from 'react-redux';
import {
  getColorScheme,
  isNativeSystemDarkMode,
  onColorSchemeChange,
} from '@/Platform/colorScheme';
import { colorSurroundings } from '@/Platform/surroundings';
import { darkModeSlot } from './darkModeSlot';
import { ThemeContext } from './ThemeContext';
import { appearanceThemes } from './themes';

/** Gives the appearance of the phone, or the reader's own choice where the phone has but one. */
export function AppearanceThemeProvider({ children }: { children: ReactNode }) {
  const scheme = useSyncExternalStore(onColorSchemeChange, getColorScheme);
  const isDarkMode = useSelector(darkModeSlot.get().isDarkMode);
  const isDark = isNativeSystemDarkMode ? scheme === 'dark' : isDarkMode;
  const theme = appearanceThemes[isDark ? 'dark' : 'light'];

  useEffect(() => colorSurroundings(theme.name, theme.colors.foreground), [theme]);

  return <ThemeContext value={theme}>{children}</ThemeContext>;
}
