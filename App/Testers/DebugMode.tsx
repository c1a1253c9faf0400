import { MenuPage } from '@/Components/MenuRow/MenuPage';
import { Colors } from '@/Themes/Colors';
import { LightThemeProvider } from '@/Themes/LightThemeProvider';
import { useDeviceInfo } from './useDeviceInfo';
import { useFeatureConfig } from './useFeatureConfig';

/** What testers change, and what they read off the device. */
export function DebugMode() {
  const sections = [useFeatureConfig(), useDeviceInfo()];
  return (
    <LightThemeProvider>
      <MenuPage sections={sections} style={{ backgroundColor: Colors.grey700 }} />
    </LightThemeProvider>
  );
}
