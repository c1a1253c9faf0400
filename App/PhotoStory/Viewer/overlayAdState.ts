import type { DefaultAppConfig } from '@/Backend/DefaultAppConfig';

/** The ad over the pictures, as the reader's swipes and its close button leave it. */
type OverlayAdState = {
  isClosed: boolean;
  /** A new number is a new ad. */
  ad: number;
  /** Pages turned since the ad came, or since it was closed. */
  turns: number;
};

/** Pages that are an ad themselves, or lead away, have none over them. */
export type PlaceForAd = 'media' | 'ad' | 'related';

type OverlayAdSettings = Pick<
  typeof DefaultAppConfig,
  | 'isPhotostoryOverlayAdRefreshEnable'
  | 'photostoryOverlayAdRefreshInterval'
  | 'isPhotostoryOverlayAdReopenEnable'
  | 'photostoryOverlayAdReopenInterval'
>;

export const firstAd: OverlayAdState = { isClosed: false, ad: 0, turns: 0 };

export const closedAd = (state: OverlayAdState): OverlayAdState => ({
  ...state,
  isClosed: true,
  turns: 0,
});

/** Among the thumbnails there is no ad; the reader finds a new one when he comes back. */
export const adAfterGrid = (state: OverlayAdState): OverlayAdState => ({
  ...state,
  isClosed: false,
  turns: 0,
});

/** The reader has come to another page. */
export function adAfterTurn(
  { isClosed, ad, turns }: OverlayAdState,
  page: PlaceForAd,
  settings: OverlayAdSettings,
): OverlayAdState {
  const count = turns + 1;
  if (isClosed) {
    const isDue =
      page === 'related' ||
      (page === 'media' &&
        settings.isPhotostoryOverlayAdReopenEnable &&
        count >= settings.photostoryOverlayAdReopenInterval);
    return { isClosed: !isDue, ad, turns: isDue ? 0 : count };
  }
  const isOld =
    settings.isPhotostoryOverlayAdRefreshEnable &&
    count >= settings.photostoryOverlayAdRefreshInterval;
  return { isClosed, ad: isOld ? ad + 1 : ad, turns: isOld ? 0 : count };
}
