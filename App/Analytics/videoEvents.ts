import { getAppVersion } from '@/Platform/device';
import { EVT_ACTION } from './trackingTables';

/** What a video player tells of itself. */
export type VideoEvent = {
  eventType: string;
  sessionID: string;
  videoID: string;
  /** Whether a live stream plays. */
  live?: boolean;
  /** Seconds into the video. */
  time?: number;
  fromTime?: number;
  toTime?: number;
  /** What the reader chose: "Mute", a quality, a subtitle. */
  option?: string;
  adType?: string;
  adID?: string;
  /** What the player was given along. */
  extra?: Readonly<Record<string, unknown>>;
};

type Rule = {
  action: string;
  /** In place of the action for a live stream, which has no times to tell. */
  live?: string;
  /** Without these the event is not worth a report. */
  needs?: readonly (keyof VideoEvent)[];
  tells?: (event: VideoEvent) => object;
};

const videoTime = ({ time }: VideoEvent) => ({ videoTime: time });
const option = ({ option }: VideoEvent) => ({ option });

const seek: Rule = {
  action: EVT_ACTION.SEEK_VIDEO,
  live: EVT_ACTION.SEEK_LIVE,
  needs: ['fromTime', 'toTime'],
  tells: ({ fromTime, toTime }) => ({ fromTime, toTime }),
};
const mute: Rule = { action: EVT_ACTION.TAP_MUTE, needs: ['option'], tells: option };

const rules: Partial<Record<string, Rule>> = {
  StartPlay: { action: EVT_ACTION.START_VIDEO, live: EVT_ACTION.START_LIVE, tells: videoTime },
  Play: { action: EVT_ACTION.PLAY_VIDEO, live: EVT_ACTION.PLAY_LIVE, tells: videoTime },
  Pause: { action: EVT_ACTION.PAUSE_VIDEO, live: EVT_ACTION.PAUSE_LIVE, tells: videoTime },
  Stop: { action: EVT_ACTION.STOP_VIDEO, live: EVT_ACTION.STOP_LIVE, tells: videoTime },
  VideoEnd: { action: EVT_ACTION.END_VIDEO, live: EVT_ACTION.END_LIVE, tells: videoTime },
  SeekPlay: seek,
  SeekPause: seek,
  StartVideoAd: {
    action: EVT_ACTION.START_VIDEO_AD,
    tells: ({ adID, adType }) => ({ adID, adType }),
  },
  Mute: mute,
  AudioOption: mute,
  FullScreenEnter: { action: EVT_ACTION.TAP_FULL_SCREEN },
  FullScreenExit: { action: EVT_ACTION.TAP_INLINE_SCREEN },
  Quality: { action: EVT_ACTION.TAP_QUALITY },
  QualityOption: { action: EVT_ACTION.TAP_QUALITY_OPTION, needs: ['option'], tells: option },
  Subtitle: { action: EVT_ACTION.TAP_SUBTITLE },
  SubtitleOption: { action: EVT_ACTION.TAP_SUBTITLE_OPTION, needs: ['option'], tells: option },
};

/** What is reported of a player's event; nothing of most. */
export function reportOfVideoEvent(event: VideoEvent) {
  const { eventType, sessionID, videoID, live, extra } = event;
  const rule = rules[eventType];
  if (!rule || !sessionID || !videoID || rule.needs?.some((field) => !event[field])) return;
  const liveAction = live && rule.live;
  return {
    action: liveAction || rule.action,
    piwik: {
      sessionID,
      videoID,
      ...(liveAction ? {} : rule.tells?.(event)),
      ts: Date.now(),
      appVer: getAppVersion(),
      ...(eventType === 'StartPlay' && { articleID: extra?.article_id ?? null }),
    },
  };
}
