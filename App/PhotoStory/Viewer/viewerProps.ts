import type { ComponentProps, ReactNode } from 'react';
import type { BannerAdViewProps } from '@/Ads/BannerAdView';
import type { AdSlot } from '@/Backend/DefaultAdConfig';
import type { LoadingOrError } from '@/Components/LoadingOrError';
import type { ViewerPage } from './ViewerPage';

/** The user's actions in the viewer that are sent to analytics. */
export type ViewerEvent =
  | 'previousPage'
  | 'nextPage'
  /** The user opened the thumbnail grid with the button in the top bar. */
  | 'openGrid'
  | 'closeGrid'
  /** The user tapped a thumbnail, which also closes the grid. */
  | 'selectThumbnail'
  | 'share'
  | 'close';

export type ViewerProps = {
  /** Empty until the pages have loaded. */
  pages: readonly ViewerPage[];
  /** The index of the page that is shown first. */
  initialPage?: number;
  /** The title in the top bar. */
  title?: string;
  /** What the share button shares. Without it, there is no share button. */
  shareInfo?: { url: string; message: string; footer?: string };
  /** The ad below the top bar. */
  overlayAd?: AdSlot;
  /** Data of the article, which the ad server uses to choose ads. */
  adTargeting?: Pick<BannerAdViewProps, 'articleId' | 'mainCategoryId' | 'tags' | 'categories'>;
  /** The error of the request that loads the pages, and a function that retries the request. */
  request?: Pick<ComponentProps<typeof LoadingOrError>, 'problem' | 'onRetry'>;
  /** Called for each user action in `ViewerEvent`. `page` is the index of the current page after the action. */
  onEvent?: (event: ViewerEvent, page: number) => void;
  /** Called when the user taps the close button or pinches an image until it is small. */
  onClose: () => void;
  /** Called when the user taps "back to listing" on the page of related articles. */
  onBackToListing?: () => void;
  /** Rendered below the pages, instead of the default bottom margin and toasts. */
  children?: ReactNode;
};
