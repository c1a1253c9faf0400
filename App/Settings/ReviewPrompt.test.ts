import { App, AppActions } from '@/Backend/AppRedux';
import { showAlert } from '@/Platform/Dialogs/alert';
import { createAppStore } from '@/Store/createAppStore';
import { checkShowPopUpReview } from './ReviewPrompt';
import { Review, ReviewActions } from './ReviewRedux';

jest.mock('@/Platform/Dialogs/alert', () => ({ showAlert: jest.fn() }));
const alerts = jest.mocked(showAlert);
beforeEach(() => alerts.mockClear());

function leaveArticle(
  popUpReview: object | undefined,
  openDays: number,
  type = 'firstShowDuration',
) {
  const slices = [App, Review].map((slice) => ({ ...slice, stored: undefined }));
  const store = createAppStore({ slices, sagas: [] });
  store.dispatch(AppActions.loadAppConfigSuccess({ popUpReview }));
  store.dispatch(ReviewActions.setRemainingReviewShownDurationType(type, openDays));
  checkShowPopUpReview(store);
  return store;
}
const durations = { enable: true, firstShowDuration: 5, afterDismissDuration: 30 };

test.each([
  ['on the fifth day', durations, 5, 'firstShowDuration', true],
  ['a day too early', durations, 4, 'firstShowDuration', false],
  ['soon after the last question', durations, 5, 'afterDismissDuration', false],
  ['while it is switched off', { ...durations, enable: false }, 99, 'firstShowDuration', false],
  ['after a pause that the configuration lacks', durations, 99, 'afterLikeDuration', false],
])('a reader who leaves an article %s', (_, config, days, type, isAsked) => {
  leaveArticle(config, days, type);
  expect(alerts).toHaveBeenCalledTimes(isAsked ? 1 : 0);
});

test('whoever is asked is left in peace for the pause that his answer brings', () => {
  const { getState } = leaveArticle(durations, 5);
  const { review } = getState();
  expect([review.remainingReviewShownDurationType, review.totalOpenAppDays]).toEqual([
    'afterDismissDuration',
    0,
  ]);
  alerts.mock.lastCall?.[0].buttons?.[1]?.onPress?.();
  expect(getState().review.remainingReviewShownDurationType).toBe('afterLikeDuration');
});
