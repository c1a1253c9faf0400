import { storage } from '@/Platform/Storage/storage';
import { startApp } from '@/Store/startApp';
import { convertAbbrNumber, formatBigNumber } from './formatNumbers';
import { ReactionActions, Reactions } from './ReactionRedux';
import { combineReactionData } from './ReactionSelectors';

const offered = ['heart', 'star'].map((reactionId) => ({
  reactionId,
  imgBeforeReactionUrl: '',
  imgAfterReactionUrls: '',
}));
const configs = Object.fromEntries(
  ['multiplePick1', 'many'].map((mode) => [
    mode,
    { mode, allowedReactions: offered, isRevocable: true, upperLimitPerReaction: 1 },
  ]),
);
const refId = 'article/7';
type Action = Parameters<typeof Reactions.reducer>[1];
const after = (...actions: Action[]) =>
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
const counts = ({ myReactions }: typeof Reactions.initial) =>
  combineReactionData({ allowedReactions: offered }, myReactions[refId]);

test('where one may be picked, a new reaction takes the place of the earlier one', () => {
  const first = add('multiplePick1', 'heart');
  expect(counts(after(first, add('multiplePick1', 'star', 'heart')))).toEqual({
    myCounts: { heart: 0, star: 1 },
    totalCounts: { heart: 10, star: 11 },
  });
  expect(counts(after(first, add('many', 'star', 'heart'))).myCounts).toEqual({
    heart: 1,
    star: 1,
  });
});

test('the totals of an article replace the earlier ones, and leave what the reader gave', () => {
  const { updateArticleReactionTotalCount: totals } = ReactionActions;
  const state = after(
    add('many', 'heart'),
    totals(refId, [{ reactionId: 'star', totalCount: 3 }]),
    totals(refId, [{ reactionId: 'heart', totalCount: 5 }]),
  );
  expect(counts(state)).toEqual({
    myCounts: { heart: 1, star: 0 },
    totalCounts: { heart: 5, star: 0 },
  });
});

test('a sign-out takes the reader away, not the others', () => {
  const state = after(add('many', 'heart'), { type: 'AUTH_LOGOUT' });
  expect(counts(state)).toEqual({
    myCounts: { heart: 0, star: 0 },
    totalCounts: { heart: 11, star: 0 },
  });
  expect(state.configs).toBe(configs);
});

test('the device keeps what the reader gave, also of an earlier version, and no totals', async () => {
  const entry = (reactionId: string, count: number) => ({
    reactionId,
    count,
    totalCount: 90,
    pendingIncrement: 0,
  });
  const myReactions = { 'article/1': [entry('heart', 0), entry('star', 1)] };
  const of = { isLoadingMyReactions: false, myReactions, configs };
  const key = 'slice:reactions';
  await storage.set('reducerVersion', '20200');
  await storage.set(key, JSON.stringify({ '@': 'Record', name: 'ReactionsStateRecord', of }));
  const set = jest.spyOn(storage, 'set');

  const { run } = await startApp({ slices: [Reactions] });
  await run(ReactionActions.updateArticleReactionTotalCount(refId, [entry('heart', 0)]));
  expect(set).not.toHaveBeenCalled();

  await run(add('many', 'heart'));
  expect(JSON.parse((await storage.get(key)) ?? '').of.myReactions).toEqual({
    'article/1': [{ reactionId: 'star', count: 1 }],
    [refId]: [{ reactionId: 'heart', count: 1 }],
  });
});

test('a total never falls below nothing when a reaction is taken back', () => {
  const state = after(
    add('many', 'heart'),
    ReactionActions.updateArticleReactionTotalCount(refId, []),
    ReactionActions.revokeReactionSuccess(refId, 'heart'),
  );
  expect(counts(state).totalCounts).toEqual({ heart: 0, star: 0 });
});

test.each([
  [999, '999', '999'],
  [1999, '1999', '1.9k'],
  [10_000, '1万', '10k'],
  [10_999, '1万', '10.9k'],
  [12_345, '1.2万', '12.3k'],
  [1_250_000, '125万', '1.2m'],
  [2e12, '200000000万', '2000000000000'],
])('%d is short', (count, inTenThousands, abbreviated) => {
  expect(formatBigNumber(count)).toBe(inTenThousands);
  expect(convertAbbrNumber(count)).toBe(abbreviated);
});
