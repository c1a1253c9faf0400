import { buildConfig } from './buildConfig';

export type AdSize = readonly [width: number, height: number];

/** An ad unit with its size and its positions in a list. */
export type AdSlot = {
  /** The ad unit. `getAdTag` adds the publisher's prefix, unless the tag starts with a slash. */
  adTag: string;
  /** Indexes in the list: "4", "1,3", or "12...9" for every ninth item from 12 on. */
  positions: string;
  sizes: readonly AdSize[];
  /** Size of the `FallbackAd`, in points. Only used if `sizes` is empty. */
  width?: number;
  height?: number;
};

/** Ad slots, keyed by screen or list. Lists without a key use `LIST_DEFAULT`. Screens without a key show no ads. */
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

const createAdSlot = (adTag: string, positions: string, ...sizes: AdSize[]): AdSlot => ({
  adTag,
  positions,
  width: 300,
  height: 250,
  sizes,
});

// `loadPrerollAd` replaces the macros in brackets.
const prerollVastUrl =
  `${buildConfig.AD_SERVER_BASE_URL}/gampad/live/ads?sz=640x360` +
  `&iu=/${buildConfig.AD_NETWORK_ID}/main/vx_app_video_preroll&impl=s&gdfp_req=1&env=vp&output=vast` +
  '&unviewed_position_start=1&url=[referrer_url]&description_url=[description_url]' +
  '&correlator=[timestamp]';

export const DefaultAdConfig: AdConfig = {
  SPLASH: { adTag: '_splashad_1' },
  LIST_DEFAULT: [
    createAdSlot('_lrec_1', '1', small, square),
    createAdSlot('_lrec_2', '3', small, square),
    createAdSlot('_lrec_3', '12...9', small, square),
  ],
  LIST_RECOMMEND: [
    createAdSlot('_lrec_1', '4', small, square, tall),
    createAdSlot('_lrec_2', '13...9', small, square, tall),
  ],
  ARTICLE_DETAIL_DEFAULT: createAdSlot('_articlead_1', '3...3', small),
  PHOTO_STORY_DEFAULT: createAdSlot('_galleryad_1', '1...5', small),
  ISSUE_DETAIL: [
    createAdSlot('_detaillisting_1', '1', small, square),
    createAdSlot('_detaillisting_2', '3...4', small, square),
  ],
  LIST_HOT_COMMENT: [
    createAdSlot('_lrec_1', '1', small),
    createAdSlot('_lrec_2', '3', small),
    createAdSlot('_lrec_3', '7...4', small),
  ],
  VIDEO: { prerollVastUrl: prerollVastUrl },
  PHOTO_STORY_OVERLAY_AD: {
    ...createAdSlot('_overlayerad_1', '0...10', [320, 100], [320, 50]),
    width: 320,
    height: 100,
  },
};
