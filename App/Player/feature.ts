/*
 * Bundles the video and video setting slices into one feature.
 */
import type { Feature } from '@/Navigation/feature';
import { Video } from './VideoRedux';
import { VideoSetting } from './VideoSettingRedux';

export const player: Feature = { slices: [Video, VideoSetting] };
