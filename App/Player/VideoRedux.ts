import { Map as ImmutableMap, type MapOf } from 'immutable';
import { defineSlice } from '@/Store/slice';
import {
  getRenderVideoObject,
  getVideoListItemId,
  type VideoRecord,
  type VideoRenderObject,
} from './VideoTransforms';

type Fields = {
  /** Whether videos that start automatically are muted. */
  isDefaultMute: boolean;
  /** The videos of the loaded lists, by the ID from `getVideoListItemId`. */
  [listItemId: string]: boolean | VideoRenderObject;
};
type VideoState = MapOf<Fields>;

const INITIAL_STATE = ImmutableMap<Fields>({ isDefaultMute: true });

/** The videos of the loaded lists, and whether autoplay is muted. Not stored on the device. */
export const Video = defineSlice(
  { key: 'video', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    videoUpdate: on(
      (videos: readonly VideoRecord[]) => ({ videos }),
      (state, { videos }) =>
        state.withMutations((next) => {
          for (const video of videos)
            next.set(getVideoListItemId(video), getRenderVideoObject(video));
        }),
    ),
    updateMuteStatus: on(
      (isMute: boolean) => ({ isMute }),
      (state, { isMute }) => state.set('isDefaultMute', isMute),
    ),
  }),
);

export const { Actions: VideoActions } = Video;

declare module '@/Store/state' {
  interface StoreState {
    video: VideoState;
  }
}
