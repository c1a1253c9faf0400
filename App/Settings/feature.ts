/*
 * Bundles the slices, sagas and root routes of the settings into one feature and connects the dark
 * mode setting to the themes.
 */
import type { Feature } from '@/Navigation/feature';
import { darkModeSlot } from '@/Themes/darkModeSlot';
import { Geolocation } from './GeolocationRedux';
import { Permissions } from './PermissionPrompt/PermissionRedux';
import { Review } from './ReviewRedux';
import { reviewSagas } from './ReviewSagas';
import { UserSetting, UserSettingActions } from './UserSettingRedux';

// Runs when this module is first imported. The slot gets a selector and an action creator, so the
// value itself stays in the `userSetting` slice.
darkModeSlot.fill({
  isDarkMode: (state) => state.userSetting.isDarkMode,
  toggleDarkMode: UserSettingActions.toggleDarkMode,
});

export const settings: Feature = {
  slices: [Geolocation, Permissions, Review, UserSetting],
  sagas: reviewSagas,
  routes: {
    root: {
      ChangeFontScale: {
        options: { animation: 'none' },
      },
      IDFASetting: {},
      LocationPermission: {
        options: { animation: 'none' },
      },
    },
  },
};
