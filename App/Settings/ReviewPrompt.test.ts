/*
 * Tests when closing an article shows the review prompt and which waiting period follows. Each
 * case builds a store with a given app config and day count, runs the check and looks at the
 * mocked alert.
 */
import { App, AppActions } from '@/Backend/AppRedux';
import { showAlert } from '@/Platform/Dialogs/alert';
import { createAppStore } from '@/Store/createAppStore';
import { checkShowPopUpReview } from './ReviewPrompt';
import { Review, ReviewActions } from './ReviewRedux';

jest.mock('@/Platform/Dialogs/alert', () => ({ showAlert: jest.fn() }));
const alerts = jest.mocked(showAlert);
beforeEach(() => alerts.mockClear());

/**
 * The same action that restarts the count in the app sets the starting point here, with `openDays`
 * as its optional second argument.
 */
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

// The limit is inclusive: 5 days meet a duration of 5, 4 days don't. The last case names a
// duration that `durations` lacks, so even 99 days are not enough.
test.each([
  ['on the fifth day shows the prompt', durations, 5, 'firstShowDuration', true],
  ['a day too early shows no prompt', durations, 4, 'firstShowDuration', false],
  ['soon after the last prompt shows no prompt', durations, 5, 'afterDismissDuration', false],
  [
    'while the prompt is disabled shows no prompt',
    { ...durations, enable: false },
    99,
    'firstShowDuration',
    false,
  ],
  [
    'with a missing duration in the app config shows no prompt',
    durations,
    99,
    'afterLikeDuration',
    false,
  ],
])('closing an article %s', (_, config, days, type, isPromptShown) => {
  leaveArticle(config, days, type);
  expect(alerts).toHaveBeenCalledTimes(isPromptShown ? 1 : 0);
});

test('the next prompt waits for the duration that depends on the answer', () => {
  const { getState } = leaveArticle(durations, 5);
  const { review } = getState();
  // No button has been pressed yet, so this state comes from showing the prompt alone.
  expect([review.remainingReviewShownDurationType, review.totalOpenAppDays]).toEqual([
    'afterDismissDuration',
    0,
  ]);
  // The second button is the positive answer, which replaces the waiting period set before.
  alerts.mock.lastCall?.[0].buttons?.[1]?.onPress?.();
  expect(getState().review.remainingReviewShownDurationType).toBe('afterLikeDuration');
});
