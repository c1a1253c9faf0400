/*
 * Selects the app's theme and passes it to the tree through `ThemeContext`. A change of the system
 * scheme or of the stored setting re-renders the provider, which picks the theme and then updates
 * the page colors to match.
 */
import { type ReactNode, useEffect, useSyncExternalStore } from 'react';
import { setPageColors } from '@/Platform/BrowserOnly/pageColors';
import { getColorScheme, onColorSchemeChange } from '@/Platform/Display/colorScheme';
import { isNativeSystemDarkMode } from '@/Platform/Display/systemDarkMode';
import { useSelector } from '@/Store/hooks';
import { darkModeSlot } from './darkModeSlot';
import { ThemeContext } from './ThemeContext';
import { appearanceThemes } from './themes';

/** Provides the light or dark theme. On systems without dark mode, the app's own setting selects the theme. */
export function AppearanceThemeProvider({ children }: { children: ReactNode }) {
  const scheme = useSyncExternalStore(onColorSchemeChange, getColorScheme);
  const isDarkMode = useSelector(darkModeSlot.get().isDarkMode);
  // Both sources are read above in any case, since hooks can't be conditional. Only one of them
  // counts here.
  const isDark = isNativeSystemDarkMode ? scheme === 'dark' : isDarkMode;
  const theme = appearanceThemes[isDark ? 'dark' : 'light'];

  // Runs after the first render and then only when the theme changes, not on each render.
  useEffect(() => {
    const { foreground, foreground2 } = theme.colors;
    setPageColors({ colorScheme: theme.name, barColor: foreground, backgroundColor: foreground2 });
  }, [theme]);

  return <ThemeContext value={theme}>{children}</ThemeContext>;
}
