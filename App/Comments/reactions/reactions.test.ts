/*
 * Checks the reaction reducer, the counts derived from its state, what is stored on the device and
 * the number formats. The reducer tests pass actions to `reduceActions` and read the outcome with
 * `getCounts`. The two storage tests fill `storage` before they call `startApp`, because the app
 * has to find the saved state when it starts, and then run actions in the started app.
 */
import { storage } from '@/Platform/Storage/storage';
import { startApp } from '@/Store/startApp';
import { convertAbbrNumber, formatBigNumber } from './formatNumbers';
import { ReactionActions, Reactions } from './ReactionRedux';
import { getMyAndTotalCounts } from './ReactionSelectors';

const allowedReactions = ['heart', 'star'].map((reactionId) => ({
  reactionId,
  imgBeforeReactionUrl: '',
  imgAfterReactionUrls: '',
}));
/**
 * The mode doubles as the app id. The two configs differ in nothing else, so a different outcome
 * comes from the mode alone.
 */
const configs = Object.fromEntries(
  ['multiplePick1', 'many'].map((mode) => [
    mode,
    { mode, allowedReactions, isRevocable: true, upperLimitPerReaction: 1 },
  ]),
);
const refId = 'article/7';
type Action = Parameters<typeof Reactions.reducer>[1];
/**
 * Runs the actions through the reducer in the given order, without a store or sagas.
 */
const reduceActions = (...actions: Action[]) =>
  actions.reduce(Reactions.reducer, Reactions.initial.set('configs', configs));
const add = (appId: string, reactionId: string, recentReactionId?: string) =>
  ReactionActions.addReactionRequest({
    appId,
    refId,
    reactionId,
    increment: 1,
    rawTotalCount: 10,
    recentReactionId,
  });
/**
 * Passes no server counts, so the totals come from the reducer's entries alone.
 */
const getCounts = ({ myReactions }: typeof Reactions.initial) =>
  getMyAndTotalCounts({ allowedReactions }, myReactions[refId]);

test('in the mode `multiplePick1` a new reaction replaces the previous one', () => {
  // The heart goes from 10 to 11 and back to 10 when the star replaces it. The star goes from 10
  // to 11.
  const first = add('multiplePick1', 'heart');
  expect(getCounts(reduceActions(first, add('multiplePick1', 'star', 'heart')))).toEqual({
    myCounts: { heart: 0, star: 1 },
    totalCounts: { heart: 10, star: 11 },
  });
  // The previous reaction is passed here too, but this mode ignores it, so both reactions stay.
  expect(getCounts(reduceActions(first, add('many', 'star', 'heart'))).myCounts).toEqual({
    heart: 1,
    star: 1,
  });
});

test("the totals of an article replace the previous totals, but not the user's own counts", () => {
  const { updateArticleReactionTotalCount: totals } = ReactionActions;
  // The second list does not contain the star, so the star's total falls from 3 to 0 instead of
  // staying.
  const state = reduceActions(
    add('many', 'heart'),
    totals(refId, [{ reactionId: 'star', totalCount: 3 }]),
    totals(refId, [{ reactionId: 'heart', totalCount: 5 }]),
  );
  expect(getCounts(state)).toEqual({
    myCounts: { heart: 1, star: 0 },
    totalCounts: { heart: 5, star: 0 },
  });
});

test("a logout resets the user's own counts, but not the totals", () => {
  const state = reduceActions(add('many', 'heart'), { type: 'AUTH_LOGOUT' });
  expect(getCounts(state)).toEqual({
    myCounts: { heart: 0, star: 0 },
    totalCounts: { heart: 11, star: 0 },
  });
  expect(state.configs).toBe(configs);
});

test("stores only the user's own reactions on the device, also after an app update", async () => {
  const entry = (reactionId: string, count: number) => ({
    reactionId,
    count,
    totalCount: 90,
    pendingIncrement: 0,
  });
  // The saved entries still contain totals and a reaction with a count of 0. Neither may be left
  // after the next write.
  const myReactions = { 'article/1': [entry('heart', 0), entry('star', 1)] };
  const of = { isLoadingMyReactions: false, myReactions, configs };
  const key = 'slice:reactions';
  await storage.set('reducerVersion', '20200');
  await storage.set(key, JSON.stringify({ '@': 'Record', name: 'ReactionsStateRecord', of }));
  // The spy starts after the test's own writes, so it sees only those of the app.
  const set = jest.spyOn(storage, 'set');

  const { run } = await startApp({ slices: [Reactions] });
  // Changes a total but none of the user's counts, so nothing has to be written.
  await run(ReactionActions.updateArticleReactionTotalCount(refId, [entry('heart', 0)]));
  expect(set).not.toHaveBeenCalled();

  await run(add('many', 'heart'));
  expect(JSON.parse((await storage.get(key)) ?? '').of.myReactions).toEqual({
    'article/1': [{ reactionId: 'star', count: 1 }],
    [refId]: [{ reactionId: 'heart', count: 1 }],
  });
});

test('a damaged stored reaction does not prevent a logout', async () => {
  // `null` stands where a list of reactions belongs.
  const of = { myReactions: { 'article/1': null } };
  await storage.set('reducerVersion', '20200');
  await storage.set(
    'slice:reactions',
    JSON.stringify({ '@': 'Record', name: 'ReactionsStateRecord', of }),
  );
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { run, getState } = await startApp({ slices: [Reactions] });
  await run({ type: 'AUTH_LOGOUT' });
  expect(getState().reactions).toEqual(Reactions.initial);
});

test('removing a reaction never makes a total negative', () => {
  // The empty list leaves the heart without a total while the user's own count is still 1. Taking
  // 1 away from 0 would give -1.
  const state = reduceActions(
    add('many', 'heart'),
    ReactionActions.updateArticleReactionTotalCount(refId, []),
    ReactionActions.revokeReactionSuccess(refId, 'heart'),
  );
  expect(getCounts(state).totalCounts).toEqual({ heart: 0, star: 0 });
});

// 10,999 has no decimal in the first format, because its remainder of 999 is below 1000. 1,250,000
// gives "1.2m", as decimals are cut off and not rounded. From 1e12 on, the second format returns
// the plain number.
test.each([
  [999, '999', '999'],
  [1999, '1999', '1.9k'],
  [10_000, '1万', '10k'],
  [10_999, '1万', '10.9k'],
  [12_345, '1.2万', '12.3k'],
  [1_250_000, '125万', '1.2m'],
  [2e12, '200000000万', '2000000000000'],
])('abbreviates %d', (count, inTenThousands, abbreviated) => {
  expect(formatBigNumber(count)).toBe(inTenThousands);
  expect(convertAbbrNumber(count)).toBe(abbreviated);
});
