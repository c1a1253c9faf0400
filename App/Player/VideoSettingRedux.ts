import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

// What is stored without the mark comes from before the migration.
const VideoSettingRecord = defineRecord('VideoSettingRecord', {
  /** Videos may start by themselves; null as long as the reader was never asked. */
  enableAutoPlay: null as boolean | null,
  /** Also on mobile data. */
  enableCellular: null as boolean | null,
  isMigrated: false,
});

type VideoSettingState = ReturnType<typeof VideoSettingRecord>;

const INITIAL_STATE = VideoSettingRecord({ isMigrated: true });

/** Older versions asked the reader less: whoever chose anything there has videos start on Wi-Fi at least. */
export function persistOutboundTransform(state: VideoSettingState): VideoSettingState {
  const { enableAutoPlay, enableCellular, isMigrated } = state;
  const wasAsked = enableAutoPlay !== null || enableCellular !== null;
  return wasAsked && !isMigrated && !enableAutoPlay
    ? state.merge({ enableAutoPlay: true, enableCellular: false, isMigrated: true })
    : state.set('isMigrated', true);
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
