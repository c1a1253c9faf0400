import type { ComponentType } from 'react';

export type AdRequest = {
  /** The full path of the ad unit. */
  adUnitId: string;
  /** Key-values for ad targeting. */
  customParams: Readonly<Record<string, string>>;
  /** The ad server of the browser build. Phones use Google's SDK instead. */
  server: string;
};

/** A message from the page inside an ad. Untrusted: any advertiser may have written it. */
export type AdEvent = { name?: unknown; info?: unknown };

/**
 * True if the ad wants to open something in the app, which requires a recent
 * touch. All other events are ignored.
 */
export const isActionEvent = ({ name }: AdEvent) => name === 'action';

type AdViewProps = {
  request: AdRequest;
  /** The ad's name for screen readers. */
  label: string;
  onAdFailedToLoad(): void;
  onAppEvent(event: AdEvent): void;
};

/** Requests an ad on mount and takes the size of the ad that is returned. */
export type BannerAdProps = AdViewProps & {
  /** The ad may have any of these sizes. */
  sizes: readonly (readonly [width: number, height: number])[];
  /** Whether the ad's video may play. Only for the browser build: Google's SDK controls this itself. */
  playVideo: boolean;
  onAdLoaded(width: number, height: number): void;
};

/** Requests an ad on mount and shows it over the whole app as soon as it has loaded. */
export type InterstitialAdProps = AdViewProps & {
  closeLabel: string;
  onAdLoaded(): void;
  onAdOpened(): void;
  onAdClosed(): void;
};

/** The components that both `ads.tsx` and `ads.web.tsx` export. */
export type AdViews = {
  BannerAd: ComponentType<BannerAdProps>;
  InterstitialAd: ComponentType<InterstitialAdProps>;
};
