import { buildConfig } from './buildConfig';

export type AdSize = readonly [width: number, height: number];

/** One place for ads. */
export type AdSlot = {
  /** The ad unit; without a slash in front, the publisher's part is put before it. */
  adTag: string;
  /** List positions, counted from 0: "4", "1,3", or a start and an interval, "12...9". */
  positions: string;
  sizes: readonly AdSize[];
  /** As drawn. Slots that the publisher sets have none. */
  width?: number;
  height?: number;
};

/** The ads of every place. What the publisher leaves out has none. */
export type AdConfig = {
  readonly SPLASH?: { adTag: string };
  readonly VIDEO?: { prerollVastUrl: string };
  readonly ARTICLE_DETAIL_DEFAULT?: AdSlot;
  readonly PHOTO_STORY_DEFAULT?: AdSlot;
  readonly PHOTO_STORY_OVERLAY_AD?: AdSlot;
  readonly LIVE_EVENT?: AdSlot;
  readonly ISSUE_DETAIL?: readonly AdSlot[];
  readonly [list: `LIST_${string}`]: readonly AdSlot[] | undefined;
};

const small: AdSize = [300, 250];
const square: AdSize = [300, 300];
const tall: AdSize = [320, 480];

const slot = (adTag: string, positions: string, ...sizes: AdSize[]): AdSlot => ({
  adTag,
  positions,
  width: 300,
  height: 250,
  sizes,
});

// The words in brackets are filled in by whoever shows the video.
const preroll =
  `${buildConfig.AD_SERVER_BASE_URL}/gampad/live/ads?sz=640x360` +
  `&iu=/${buildConfig.AD_NETWORK_ID}/main/vx_app_video_preroll&impl=s&gdfp_req=1&env=vp&output=vast` +
  '&unviewed_position_start=1&url=[referrer_url]&description_url=[description_url]' +
  '&correlator=[timestamp]';

export const DefaultAdConfig: AdConfig = {
  SPLASH: { adTag: '_splashad_1' },
  LIST_DEFAULT: [
    slot('_lrec_1', '1', small, square),
    slot('_lrec_2', '3', small, square),
    slot('_lrec_3', '12...9', small, square),
  ],
  LIST_RECOMMEND: [
    slot('_lrec_1', '4', small, square, tall),
    slot('_lrec_2', '13...9', small, square, tall),
  ],
  ARTICLE_DETAIL_DEFAULT: slot('_articlead_1', '3...3', small),
  PHOTO_STORY_DEFAULT: slot('_galleryad_1', '1...5', small),
  ISSUE_DETAIL: [
    slot('_detaillisting_1', '1', small, square),
    slot('_detaillisting_2', '3...4', small, square),
  ],
  LIST_HOT_COMMENT: [
    slot('_lrec_1', '1', small),
    slot('_lrec_2', '3', small),
    slot('_lrec_3', '7...4', small),
  ],
  VIDEO: { prerollVastUrl: preroll },
  PHOTO_STORY_OVERLAY_AD: {
    ...slot('_overlayerad_1', '0...10', [320, 100], [320, 50]),
    width: 320,
    height: 100,
  },
};
