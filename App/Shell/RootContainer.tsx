import { useEffect, useRef } from 'react';
import { StatusBar, View } from 'react-native';
import { SplashAd } from '@/Ads/SplashAd';
import { DataEvents } from '@/Analytics/DataEvents';
import { Covered } from '@/Components/Cover';
import { HomeMenuActions } from '@/Home/HomeMenuRedux';
import { useIsPageSeen } from '@/Navigation/useIsPageSeen';
import { tellTouch } from '@/Platform/appTouch';
import { lockPortrait } from '@/Platform/orientation';
import { hideSplashScreen } from '@/Platform/splashScreen';
import { SeenHook } from '@/Platform/WhenSeen';
import { useDispatch, useSelector } from '@/Store/hooks';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme } from '@/Themes/ThemeContext';
import { AppNavigator } from './AppNavigator';
import { LaunchImage } from './LaunchImage';
import { AboveScreens } from './laterScreens';
import { useScreenViews } from './useScreenViews';
import { useUpdatePrompts } from './useUpdatePrompts';

/** Stands between the store and everything the reader sees. The app itself waits until the state is back. */
export function RootContainer() {
  const isReady = useSelector((state) => state.startup.get('persistHydrated'));
  return (
    <>
      {isReady && <RunningApp />}
      <LaunchImage />
    </>
  );
}

function RunningApp() {
  const { theme, style } = useTheme(styles);
  const isSplashAdWanted = useSelector((state) => state.run.splashAd === 'wanted');
  useEffect(lockPortrait, []);
  useEffect(hideSplashScreen, []);
  useScreenViews();
  useUpdatePrompts();
  useMenuInCurrentLanguage();
  return (
    <View style={style.screen} onTouchStart={tellTouch}>
      <StatusBar barStyle={theme.name === 'dark' ? 'light-content' : 'dark-content'} />
      <Covered>
        <SeenHook value={useIsPageSeen}>
          <AppNavigator />
        </SeenHook>
      </Covered>
      <SplashAd isWanted={isSplashAdWanted} />
      <DataEvents />
      <AboveScreens />
    </View>
  );
}

/** The start has asked for the first menu; a new language needs a new one. */
function useMenuInCurrentLanguage() {
  const dispatch = useDispatch();
  const language = useSelector((state) => state.language.current);
  const shown = useRef(language);
  useEffect(() => {
    if (shown.current === language) return;
    shown.current = language;
    dispatch(HomeMenuActions.homeMenuRequest());
  }, [language, dispatch]);
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
}));
