import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { StoreState } from '@/Store/state';

/** An hour on a 12-hour clock. */
export type HourOfDay = { hours: number; timePeriod: 'am' | 'pm' };

/** The hours without push notifications. `from` and `to` are in UTC. */
export type DoNotDisturbPeriod = {
  isEnabled: boolean;
  from: HourOfDay | null;
  to: HourOfDay | null;
};

const UserSettingRecord = defineRecord('UserSettingRecord', {
  /** When the app last left the foreground, in milliseconds. */
  backgroundTime: null as number | null,
  firstLaunchTime: null as number | null,
  /** True if the home menu has new channels. */
  showRedDot: false,
  /** True after the app was in the background for a long time. Open lists then refresh. */
  startToReload: false,
  isPushEnabled: true,
  /** The text size of articles, from 0 to 4. */
  fontScale: 1,
  isReceiveSalesOffers: true,
  doNotDisturbPeriod: { isEnabled: false, from: null, to: null } as DoNotDisturbPeriod,
  ugcSort: null as string | null,
  isDarkMode: false,
});

const INITIAL_STATE = UserSettingRecord();

/** The settings on this device. Signing out doesn't reset them. */
export const UserSetting = defineSlice(
  {
    key: 'userSetting',
    initial: INITIAL_STATE,
    stored: { transient: ['startToReload'] },
    resetOn: 'nothing',
  },
  (on, sets) => ({
    setShowRedDot: sets('showRedDot'),
    updatePushEnabled: sets('isPushEnabled'),
    updateFontScale: sets('fontScale'),
    setBackgroundTime: sets('backgroundTime'),
    setStartToReload: sets('startToReload'),
    updateDoNotDisturbPeriod: on(
      (isEnabled: boolean, from: HourOfDay | null, to: HourOfDay | null) => ({
        isEnabled,
        from,
        to,
      }),
      (state, { isEnabled, from, to }) => state.set('doNotDisturbPeriod', { isEnabled, from, to }),
    ),
    updateSalesOffersReceiveEnabled: sets('isReceiveSalesOffers'),
    storeUserFirstLaunchTime: sets('firstLaunchTime'),
    updateUgcSort: sets('ugcSort'),
    toggleDarkMode: on(undefined, (state) => state.update('isDarkMode', (isDark) => !isDark)),
  }),
);

export const { Actions: UserSettingActions } = UserSetting;

export const getFontScale = (state: StoreState) => state.userSetting.fontScale;

declare module '@/Store/state' {
  interface StoreState {
    userSetting: typeof INITIAL_STATE;
  }
}
