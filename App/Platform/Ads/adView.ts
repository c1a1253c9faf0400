import type { ComponentType } from 'react';

export type AdRequest = {
  /** Full path of the ad unit on the ad server. */
  adUnitId: string;
  /** Key-value pairs that the ad server uses for targeting. */
  customParams: Readonly<Record<string, string>>;
  /** URL of the ad server. Browser build only: phones use Google's SDK. */
  server: string;
};

/** A message from a script in the ad. Don't trust its content, as any advertiser can write such scripts. */
export type AdEvent = { name?: unknown; info?: unknown };

/** True if the ad asks the app to open something. The app only does so after a user gesture. */
export const isRequestToOpenLink = ({ name }: AdEvent) => name === 'action';

type AdViewProps = {
  request: AdRequest;
  /** The ad's name for screen readers. */
  label: string;
  onAdFailedToLoad(): void;
  onAppEvent(event: AdEvent): void;
};

/** Props of `BannerAd`, which requests an ad on mount and resizes itself to the ad that the server returns. */
export type BannerAdProps = AdViewProps & {
  /** The sizes that the server can choose from. */
  sizes: readonly (readonly [width: number, height: number])[];
  /** Whether the ad's video may play. Only for the browser build: Google's SDK controls this itself. */
  playVideo: boolean;
  onAdLoaded(width: number, height: number): void;
};

/** Props of `InterstitialAd`, which requests an ad on mount and covers the whole app as soon as the ad has loaded. */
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
