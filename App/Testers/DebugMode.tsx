import { MenuPage } from '@/Components/MenuRow/MenuPage';
import { AlwaysLight } from '@/Themes/AlwaysLight';
import { Colors } from '@/Themes/Colors';
import { useDeviceInfo } from './useDeviceInfo';
import { useFeatureConfig } from './useFeatureConfig';

/** What testers change, and what they read off the device. */
export function DebugMode() {
  const sections = [useFeatureConfig(), useDeviceInfo()];
  return (
    <AlwaysLight>
      <MenuPage sections={sections} style={{ backgroundColor: Colors.grey700 }} />
    </AlwaysLight>
  );
}
