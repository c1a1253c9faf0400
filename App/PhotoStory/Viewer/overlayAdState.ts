import type { DefaultAppConfig } from '@/Backend/DefaultAppConfig';

/** The state of the ad below the top bar. */
type OverlayAdState = {
  isClosed: boolean;
  /** The React key of the ad. A new key loads a new ad. */
  adKey: number;
  /** How often the user has moved to another page since the ad was last loaded, closed or reopened. */
  pageChanges: number;
};

/** Only media pages show the overlay ad. */
export type PageType = 'media' | 'ad' | 'related';

type OverlayAdSettings = Pick<
  typeof DefaultAppConfig,
  | 'isPhotostoryOverlayAdRefreshEnable'
  | 'photostoryOverlayAdRefreshInterval'
  | 'isPhotostoryOverlayAdReopenEnable'
  | 'photostoryOverlayAdReopenInterval'
>;

export const initialAdState: OverlayAdState = { isClosed: false, adKey: 0, pageChanges: 0 };

export const closeAd = (state: OverlayAdState): OverlayAdState => ({
  ...state,
  isClosed: true,
  pageChanges: 0,
});

/** Shows a closed ad again. Call this function when the thumbnail grid opens or closes. */
export const reopenAd = (state: OverlayAdState): OverlayAdState => ({
  ...state,
  isClosed: false,
  pageChanges: 0,
});

/** Counts the page change. After enough page changes, a new ad replaces an open ad, or a closed ad reopens. */
export function updateAdOnPageChange(
  { isClosed, adKey, pageChanges }: OverlayAdState,
  pageType: PageType,
  settings: OverlayAdSettings,
): OverlayAdState {
  const count = pageChanges + 1;
  if (isClosed) {
    const shouldReopen =
      pageType === 'related' ||
      (pageType === 'media' &&
        settings.isPhotostoryOverlayAdReopenEnable &&
        count >= settings.photostoryOverlayAdReopenInterval);
    return { isClosed: !shouldReopen, adKey, pageChanges: shouldReopen ? 0 : count };
  }
  const shouldRefresh =
    settings.isPhotostoryOverlayAdRefreshEnable &&
    count >= settings.photostoryOverlayAdRefreshInterval;
  return {
    isClosed,
    adKey: shouldRefresh ? adKey + 1 : adKey,
    pageChanges: shouldRefresh ? 0 : count,
  };
}
