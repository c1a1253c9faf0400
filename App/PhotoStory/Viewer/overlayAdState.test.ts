import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { closeAd, initialAdState, reopenAd, updateAdOnPageChange } from './overlayAdState';

const pageTypes = { '.': 'media', a: 'ad', r: 'related' } as const;
const isPage = (step: string): step is keyof typeof pageTypes => step in pageTypes;

/**
 * Runs the steps and returns the key of the overlay ad after each step, or "-" if no overlay ad is visible. The steps:
 *
 * - ".": the user opens an image page
 * - "a": the user opens an ad page, which never shows the overlay ad
 * - "r": the user opens the page with related articles, which never shows the overlay ad
 * - "x": the user closes the overlay ad
 * - "g": the user opens or closes the thumbnail grid
 */
function getVisibleAds(steps: string, config = {}) {
  const settings = { ...DefaultAppConfig, ...config };
  let state = initialAdState;
  return [...steps]
    .map((step) => {
      if (isPage(step)) state = updateAdOnPageChange(state, pageTypes[step], settings);
      else state = step === 'x' ? closeAd(state) : reopenAd(state);
      return state.isClosed || step === 'a' || step === 'r' ? '-' : state.adKey;
    })
    .join('');
}

test.each([
  ['refreshes after every third page change', '.......', '0011122'],
  ['is hidden on ad pages, which count as page changes', '.a...', '0-111'],
  ['reopens at the tenth page after it was closed', 'x..........', '----------0'],
  ['does not reopen on an ad page', 'x.........a.', '-----------0'],
  ['reopens after the related articles and after the grid', 'xr.xg', '--0-0'],
])('the overlay ad %s', (_, steps, expected) => {
  expect(getVisibleAds(steps)).toBe(expected);
});

test.each([
  [{ photostoryOverlayAdReopenInterval: 2 }, 'x..', '--0'],
  [{ isPhotostoryOverlayAdReopenEnable: false }, 'x............', '-------------'],
  [{ isPhotostoryOverlayAdRefreshEnable: false }, '.......', '0000000'],
])('the overlay ad follows the app config %j', (config, steps, expected) => {
  expect(getVisibleAds(steps, config)).toBe(expected);
});
