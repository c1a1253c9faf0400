/*
 * Collects one menu section from each of two hooks and renders them as a single page in the light
 * theme.
 */
import { MenuPage } from '@/Components/MenuRow/MenuPage';
import { Colors } from '@/Themes/Colors';
import { LightThemeProvider } from '@/Themes/LightThemeProvider';
import { useDeviceInfoSection } from './useDeviceInfoSection';
import { useTesterSettingsSection } from './useTesterSettingsSection';

/** Settings and device information for testers. */
export function DebugMode() {
  // Both hooks must run on each render in this order, so neither call may depend on a condition.
  const sections = [useTesterSettingsSection(), useDeviceInfoSection()];
  return (
    <LightThemeProvider>
      <MenuPage sections={sections} style={{ backgroundColor: Colors.grey700 }} />
    </LightThemeProvider>
  );
}
