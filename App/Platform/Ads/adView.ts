import type { ComponentType } from 'react';

/** What an ad is asked for with. */
export type AdRequest = {
  /** The whole path of the ad unit. */
  adUnitId: string;
  /** What the place tells of itself, so that the ad fits. */
  customParams: Readonly<Record<string, string>>;
  /** Whom the browser build asks; phones ask Google. */
  server: string;
};

/** What the page inside an ad says to the app. Anybody may have written it. */
export type AdEvent = { name?: unknown; info?: unknown };

/** It wants to open something, for which the reader must have touched the ad. All else is not for the app. */
export const isAction = ({ name }: AdEvent) => name === 'action';

type AdViewProps = {
  request: AdRequest;
  /** What a screen reader calls the ad. */
  label: string;
  onAdFailedToLoad(): void;
  onAppEvent(event: AdEvent): void;
};

/** Asks for an ad when it is mounted and takes the size of the one that comes. */
export type BannerAdProps = AdViewProps & {
  /** Any of these fits. */
  sizes: readonly (readonly [width: number, height: number])[];
  /** Lets the ad's film play. Google's own ads see to that themselves. */
  playVideo: boolean;
  onAdLoaded(width: number, height: number): void;
};

/** Asks for an ad when it is mounted and lays it over the whole app as soon as it is there. */
export type InterstitialAdProps = AdViewProps & {
  closeLabel: string;
  onAdLoaded(): void;
  onAdOpened(): void;
  onAdClosed(): void;
};

/** What the phones and the browser build each have. */
export type AdViews = {
  BannerAd: ComponentType<BannerAdProps>;
  InterstitialAd: ComponentType<InterstitialAdProps>;
};
