/*
 * Maps the route names of the Me feature to functions that return their components; the names
 * equal the route keys in `me`.
 */
import type { Screens } from '@/Navigation/feature';
import { AboutScreen } from './AboutScreen';
import { AutoplaySettingScreen } from './AutoplaySettingScreen';
import { MeScreen } from './MeScreen';
import { SettingScreen } from './SettingScreen';

export const meScreens: Screens = {
  About: () => AboutScreen,
  AutoplaySetting: () => AutoplaySettingScreen,
  Setting: () => SettingScreen,
  Tabbar4: () => MeScreen,
};
