import type { ComponentProps, ReactNode } from 'react';
import type { BannerAdViewProps } from '@/Ads/BannerAdView';
import type { AdSlot } from '@/Backend/DefaultAdConfig';
import type { LoadingOrError } from '@/Components/LoadingOrError';
import type { ViewerPage } from './ViewerPage';

/** What the reader does in the viewer. */
export type ViewerStep =
  | 'turnBack'
  | 'turnOn'
  /** The button in the top bar. */
  | 'openGrid'
  | 'leaveGrid'
  /** A tap on a thumbnail, which leaves the grid too. */
  | 'pick'
  | 'share'
  | 'close';

export type ViewerProps = {
  /** Empty until they are known. */
  pages: readonly ViewerPage[];
  /** Where the viewer opens. It is read when the pages come. */
  startPage?: number;
  /** Stands in the top bar. */
  title?: string;
  /** What the top bar's share button hands on; without it there is no such button. */
  shared?: { url: string; message: string; footer?: string };
  /** The ad under the top bar; without it there is none. */
  overlayAd?: AdSlot;
  /** What all ads here are told of the pictures. */
  adFacts?: Pick<BannerAdViewProps, 'articleId' | 'mainCategoryId' | 'tags' | 'categories'>;
  /** How it stands with pages that are asked for, and what asks again. */
  request?: Pick<ComponentProps<typeof LoadingOrError>, 'problem' | 'onRetry'>;
  /** Hears of each step with the page that it leads to, or else is made on. */
  onStep?: (step: ViewerStep, page: number) => void;
  /** The close button, or a picture pinched small. */
  onClose: () => void;
  /** Hears of a press on the way back to the listing, on the page of related articles. */
  onBackToListing?: () => void;
  /** Stands below the pictures at all times. */
  children?: ReactNode;
};
