import { MenuPage } from '@/Components/MenuRow/MenuPage';
import { Colors } from '@/Themes/Colors';
import { LightThemeProvider } from '@/Themes/LightThemeProvider';
import { useDeviceInfo } from './useDeviceInfo';
import { useFeatureConfig } from './useFeatureConfig';

/** Settings and device information for testers. */
export function DebugMode() {
  const sections = [useFeatureConfig(), useDeviceInfo()];
  return (
    <LightThemeProvider>
      <MenuPage sections={sections} style={{ backgroundColor: Colors.grey700 }} />
    </LightThemeProvider>
  );
}
