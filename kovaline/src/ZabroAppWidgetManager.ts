import type { SiteResponse } from './siteApi';

type WidgetConfig = {
  /** 1.10.0 is "11000". */
  appVersion: string;
  /** The site chooses by it what it offers. */
  bucketId: string;
  /** "staging", "production" or "testcase". */
  env?: string;
  /** In "testcase" the answer to every request. */
  testResp?: SiteResponse;
};

/** Keeps what the app says of itself, once, before it asks for anything. */
export const ZabroAppWidgetManager = {
  config: null as WidgetConfig | null,
  init(config: WidgetConfig) {
    ZabroAppWidgetManager.config = config;
  },
};
