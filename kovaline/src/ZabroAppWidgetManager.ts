import type { SiteResponse } from './siteApi';

type WidgetConfig = {
  /** "11000" for 1.10.0. */
  appVersion: string;
  /** The user's A/B test group. */
  bucketId: string;
  /** "staging", "production" or "testcase". */
  env?: string;
  /** The response to every request if `env` is "testcase". */
  testResp?: SiteResponse;
};

/** Configures the widgets of this package. The app calls `init` once, before a widget sends its first request. */
export const ZabroAppWidgetManager = {
  config: null as WidgetConfig | null,
  init(config: WidgetConfig) {
    ZabroAppWidgetManager.config = config;
  },
};
