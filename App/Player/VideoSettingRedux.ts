import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

// Settings stored by older versions lack `isMigrated`, so its default is false.
const VideoSettingRecord = defineRecord('VideoSettingRecord', {
  /** Whether videos start automatically. Null until the user has chosen. */
  enableAutoPlay: null as boolean | null,
  /** Whether videos also start automatically on mobile data. */
  enableCellular: null as boolean | null,
  isMigrated: false,
});

type VideoSettingState = ReturnType<typeof VideoSettingRecord>;

const INITIAL_STATE = VideoSettingRecord({ isMigrated: true });

/**
 * Migrates settings from older versions.
 *
 * - If autoplay was off, turns it on for Wi-Fi. `isMigrated` ensures that this happens only once.
 * - If the user has never changed the settings, keeps null, so that the app asks before the first autoplay.
 */
export function persistOutboundTransform(restoredState: VideoSettingState): VideoSettingState {
  const { enableAutoPlay, enableCellular, isMigrated } = restoredState;
  const wasAsked = enableAutoPlay !== null || enableCellular !== null;
  return wasAsked && !isMigrated && !enableAutoPlay
    ? restoredState.merge({ enableAutoPlay: true, enableCellular: false, isMigrated: true })
    : restoredState.set('isMigrated', true);
}

export const VideoSetting = defineSlice(
  {
    key: 'videoSetting',
    initial: INITIAL_STATE,
    stored: { read: persistOutboundTransform },
    resetOn: 'nothing',
  },
  (on, sets) => ({
    toggleAutoPlay: sets('enableAutoPlay'),
    toggleCellular: sets('enableCellular'),
    toggleAutoPlayAndCellular: on(
      (enableAutoPlay: boolean, enableCellular: boolean) => ({ enableAutoPlay, enableCellular }),
      (state, { enableAutoPlay, enableCellular }) =>
        state.merge({ enableAutoPlay, enableCellular }),
    ),
  }),
);

export const { Actions: VideoSettingActions } = VideoSetting;

declare module '@/Store/state' {
  interface StoreState {
    videoSetting: VideoSettingState;
  }
}
