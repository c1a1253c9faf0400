import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { adAfterGrid, adAfterTurn, closedAd, firstAd } from './overlayAdState';

const places = { '.': 'media', a: 'ad', r: 'related' } as const;
const isStep = (step: string): step is keyof typeof places => step in places;

/**
 * What is over each page: the number of the ad, or "-". The steps are pages (a picture ".", an ad "a", the
 * related articles "r"), "x" for the ad's close button and "g" for a look at the thumbnails.
 */
function follow(steps: string, config = {}) {
  const settings = { ...DefaultAppConfig, ...config };
  let state = firstAd;
  return [...steps]
    .map((step) => {
      if (isStep(step)) state = adAfterTurn(state, places[step], settings);
      else state = step === 'x' ? closedAd(state) : adAfterGrid(state);
      return state.isClosed || step === 'a' || step === 'r' ? '-' : state.ad;
    })
    .join('');
}

test.each([
  ['is new at every third page', '.......', '0011122'],
  ['is away over ads, and counts them', '.a...', '0-111'],
  ['comes back at the tenth page after it was closed', 'x..........', '----------0'],
  ['waits for a page that is no ad itself', 'x.........a.', '-----------0'],
  ['comes back after the last page and the thumbnails', 'xr.xg', '--0-0'],
])('the ad over the pictures %s', (_, steps, seen) => {
  expect(follow(steps)).toBe(seen);
});

test.each([
  [{ photostoryOverlayAdReopenInterval: 2 }, 'x..', '--0'],
  [{ isPhotostoryOverlayAdReopenEnable: false }, 'x............', '-------------'],
  [{ isPhotostoryOverlayAdRefreshEnable: false }, '.......', '0000000'],
])('the publisher sets %j', (config, steps, seen) => {
  expect(follow(steps, config)).toBe(seen);
});
