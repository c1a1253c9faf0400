/*
 * Holds the app's content back until the store reports that the persisted state is restored, while
 * the launch image can already show. `AppContent` then mounts and starts the work tied to its
 * lifetime: portrait lock, screen tracking, update prompts and menu reloads. It renders the
 * navigator first and the ad and overlays after it, so that they can lie on top.
 */
import { useEffect, useRef } from 'react';
import { StatusBar, View } from 'react-native';
import { SplashAd } from '@/Ads/SplashAd';
import { AnalyticsDebugOverlay } from '@/Analytics/AnalyticsDebugOverlay';
import { ContentBehindOverlays } from '@/Components/Overlay';
import { HomeMenuActions } from '@/Home/HomeMenuRedux';
import { useIsPageFocused } from '@/Navigation/useIsPageFocused';
import { lockPortrait } from '@/Platform/Display/orientation';
import { hideSplashScreen } from '@/Platform/Display/splashScreen';
import { emitAppTouch } from '@/Platform/Input/appTouch';
import { VisibilityHookContext } from '@/Platform/visibility';
import { useDispatch, useSelector } from '@/Store/hooks';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme } from '@/Themes/ThemeContext';
import { AppNavigator } from './AppNavigator';
import { LaunchImage } from './LaunchImage';
import { GlobalOverlays } from './lazyScreens';
import { useAppUpdatePrompts } from './useAppUpdatePrompts';
import { useScreenViewTracking } from './useScreenViewTracking';

/** Renders the app as soon as the stored state has been restored. */
export function RootContainer() {
  const isReady = useSelector((state) => state.startup.get('persistHydrated'));
  // The launch image comes last so that it covers the content, and it doesn't wait for `isReady`.
  return (
    <>
      {isReady && <AppContent />}
      <LaunchImage />
    </>
  );
}

/**
 * Separate from `RootContainer`, so that none of these hooks and effects run before the state is
 * restored.
 */
function AppContent() {
  const { theme, style } = useTheme(styles);
  const isSplashAdWanted = useSelector((state) => state.systemEvents.splashAd === 'wanted');
  useEffect(lockPortrait, []);
  // Effects run after the first render is committed, so the splash screen goes away only when
  // there is content to replace it.
  useEffect(hideSplashScreen, []);
  useScreenViewTracking();
  useAppUpdatePrompts();
  useReloadMenuOnLanguageChange();
  return (
    <View style={style.screen} onTouchStart={emitAppTouch}>
      <StatusBar barStyle={theme.name === 'dark' ? 'light-content' : 'dark-content'} />
      <ContentBehindOverlays>
        <VisibilityHookContext value={useIsPageFocused}>
          <AppNavigator />
        </VisibilityHookContext>
      </ContentBehindOverlays>
      <SplashAd isEnabled={isSplashAdWanted} />
      <AnalyticsDebugOverlay />
      <GlobalOverlays />
    </View>
  );
}

/** Reloads the home menu when the language changes. The first request is sent by `startUp`. */
function useReloadMenuOnLanguageChange() {
  const dispatch = useDispatch();
  const language = useSelector((state) => state.language.current);
  // The language at mount counts as loaded, so the first run of the effect sends nothing. Each
  // later change updates the ref and sends one request.
  const loadedLanguageRef = useRef(language);
  useEffect(() => {
    if (loadedLanguageRef.current === language) return;
    loadedLanguageRef.current = language;
    dispatch(HomeMenuActions.homeMenuRequest());
  }, [language, dispatch]);
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
}));
