import { getAppVersion } from '@/Platform/device';
import { EVT_ACTION } from './trackingTables';

/** An event of a video player. */
export type VideoEvent = {
  eventType: string;
  sessionID: string;
  videoID: string;
  /** True for a live stream. */
  live?: boolean;
  /** Position in seconds. */
  time?: number;
  fromTime?: number;
  toTime?: number;
  /** The selected option: "Mute", a quality or a subtitle. */
  option?: string;
  adType?: string;
  adID?: string;
  /** Custom data that was passed to the player. */
  extra?: Readonly<Record<string, unknown>>;
};

type Rule = {
  action: string;
  /** The analytics action for live streams. It is sent without a payload, as live streams have no position. */
  liveAction?: string;
  /** The event is only tracked if it has all these fields. */
  requiredFields?: readonly (keyof VideoEvent)[];
  getPayload?: (event: VideoEvent) => object;
};

const getTimePayload = ({ time }: VideoEvent) => ({ videoTime: time });
const getPlayerOptionPayload = ({ option }: VideoEvent) => ({ option });

const seek: Rule = {
  action: EVT_ACTION.SEEK_VIDEO,
  liveAction: EVT_ACTION.SEEK_LIVE,
  requiredFields: ['fromTime', 'toTime'],
  getPayload: ({ fromTime, toTime }) => ({ fromTime, toTime }),
};
const mute: Rule = {
  action: EVT_ACTION.TAP_MUTE,
  requiredFields: ['option'],
  getPayload: getPlayerOptionPayload,
};

const rules: Partial<Record<string, Rule>> = {
  StartPlay: {
    action: EVT_ACTION.START_VIDEO,
    liveAction: EVT_ACTION.START_LIVE,
    getPayload: getTimePayload,
  },
  Play: {
    action: EVT_ACTION.PLAY_VIDEO,
    liveAction: EVT_ACTION.PLAY_LIVE,
    getPayload: getTimePayload,
  },
  Pause: {
    action: EVT_ACTION.PAUSE_VIDEO,
    liveAction: EVT_ACTION.PAUSE_LIVE,
    getPayload: getTimePayload,
  },
  Stop: {
    action: EVT_ACTION.STOP_VIDEO,
    liveAction: EVT_ACTION.STOP_LIVE,
    getPayload: getTimePayload,
  },
  VideoEnd: {
    action: EVT_ACTION.END_VIDEO,
    liveAction: EVT_ACTION.END_LIVE,
    getPayload: getTimePayload,
  },
  SeekPlay: seek,
  SeekPause: seek,
  StartVideoAd: {
    action: EVT_ACTION.START_VIDEO_AD,
    getPayload: ({ adID, adType }) => ({ adID, adType }),
  },
  Mute: mute,
  AudioOption: mute,
  FullScreenEnter: { action: EVT_ACTION.TAP_FULL_SCREEN },
  FullScreenExit: { action: EVT_ACTION.TAP_INLINE_SCREEN },
  Quality: { action: EVT_ACTION.TAP_QUALITY },
  QualityOption: {
    action: EVT_ACTION.TAP_QUALITY_OPTION,
    requiredFields: ['option'],
    getPayload: getPlayerOptionPayload,
  },
  Subtitle: { action: EVT_ACTION.TAP_SUBTITLE },
  SubtitleOption: {
    action: EVT_ACTION.TAP_SUBTITLE_OPTION,
    requiredFields: ['option'],
    getPayload: getPlayerOptionPayload,
  },
};

/** Returns the action and the payload to track, or undefined for events that are not tracked. */
export function getVideoEventReport(event: VideoEvent) {
  const { eventType, sessionID, videoID, live, extra } = event;
  const rule = rules[eventType];
  if (!rule || !sessionID || !videoID || rule.requiredFields?.some((field) => !event[field]))
    return;
  const liveAction = live && rule.liveAction;
  return {
    action: liveAction || rule.action,
    piwik: {
      sessionID,
      videoID,
      ...(liveAction ? {} : rule.getPayload?.(event)),
      ts: Date.now(),
      appVer: getAppVersion(),
      ...(eventType === 'StartPlay' && { articleID: extra?.article_id ?? null }),
    },
  };
}
