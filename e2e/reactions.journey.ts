/*
 * Follows a reaction to an article from the tap to the app's state and to the tracking requests.
 * `openArticle` turns reactions on, supplies their configuration and opens the article in one of
 * two modes. In the first mode the user chooses among three reactions, and the test compares the
 * user's own counts with the totals. In the second there is only a like button, and the events
 * sent to `PIWIK` are compared.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';
import { completeSignIn, createSignInAction } from './signIn.ts';

const { open, sandbox } = setUpBrowserTests();

/**
 * One configuration serves both tests; only `mode` differs. The order like, love, wow is also the
 * order in which the tests read the counts.
 */
const createConfigAction = (mode: string) => ({
  type: 'LOAD_REACTION_CONFIGS_SUCCESS',
  configs: {
    pgc: {
      mode,
      allowedReactions: ['like', 'love', 'wow'].map((reactionId) => ({
        reactionId,
        imgBeforeReactionUrl: '/media/sea/7.webp',
        imgAfterReactionUrls: '/media/sea/8.webp',
      })),
      isRevocable: true,
      upperLimitPerReaction: 1,
    },
  },
});
const openArticleAction = {
  type: 'Navigation/NAVIGATE',
  routeName: 'ArticleDetail',
  params: { articleId: '64001' },
};

/** Opens an article with reactions enabled. */
async function openArticle(mode: string) {
  await sandbox.config({ appConfig: { isPGCReactionEnable: true } });
  const app = await open();
  // The app's own configuration must have arrived before the reactions are set, and both must be
  // there before the article opens.
  await until(() => app.state('app.appConfig.isPGCReactionEnable'), Boolean);
  await app.dispatch(createConfigAction(mode));
  await app.dispatch(openArticleAction);
  return app;
}

test('a user picks a reaction, replaces it with another one, and still has it after a restart', async () => {
  const { page, dispatch, state } = await openArticle('multiplePick1');
  const reactionButton = page.getByTestId('articleDetail-multiReactionExpand-button');
  // Each entry becomes a triple of the reaction, the user's own count and the total, for example
  // `['love', 1, 41]`.
  const getCounts = async () => {
    const entries = (await state('reactions.myReactions.article/64001')) as {
      reactionId: string;
      count: number;
      totalCount: number;
    }[];
    return entries.map(({ reactionId, count, totalCount }) => [reactionId, count, totalCount]);
  };
  await reactionButton.waitFor();
  const [like, love, wow] = (await until(getCounts, ({ length }) => length === 3)).map(
    ([, , total]) => Number(total),
  );
  // Also rejects totals of 0, so every reaction has a real number to compare with.
  assert(like && love && wow);

  const pick = async (reaction: string) => {
    await reactionButton.tap();
    await page.getByTestId(`articleDetail-reaction-${reaction}-button`).tap();
  };
  // A guest's reaction is only added to the total after the sign-in.
  await pick('love');
  assert.deepEqual((await getCounts())[1], ['love', 0, love]);
  await completeSignIn(page);
  // Signing in delivers the reaction that was picked as a guest, which takes a moment. Index 1 is
  // love.
  await until(getCounts, (all) => all[1]?.[1] === 1);
  assert.deepEqual((await getCounts())[1], ['love', 1, love + 1]);

  await pick('wow');
  // Changing from love to wow takes back the one and adds the other: love returns to its first
  // total, and no reaction counts twice.
  const picked = [
    ['like', 0, like],
    ['love', 0, love],
    ['wow', 1, wow + 1],
  ];
  assert.deepEqual(await getCounts(), picked);

  await page.reload();
  await dispatch(openArticleAction);
  const bar = page.getByTestId('articleDetail-reactionCountBar-wow-button-text');
  // Wheel events go to whatever lies under the mouse, so it is first moved over the article.
  await page.mouse.move(195, 400);
  await until(async () => {
    await page.mouse.wheel(0, 500);
    return bar.isVisible();
  }, Boolean);
  const restored = (await getCounts()).find(([reaction]) => reaction === 'wow');
  // The total isn't compared again, only that the user's own reaction was restored.
  assert.equal(restored?.[1], 1);
});

test('with a single reaction, the like button is shown, and it is tracked together with the tap on it', async () => {
  const { page, dispatch, device } = await openArticle('single');
  // Signed in beforehand, so that the tap isn't held up by a sign-in.
  await dispatch(createSignInAction());
  await page.getByTestId('articleDetail-thumbsUp-button').tap();
  await device('setAppState', 'background');
  const getTrackedReactions = async () =>
    (await sandbox.requests('PIWIK'))
      .flatMap(({ body }) => (body as { requests: { e_a?: string; e_n?: string }[] }).requests)
      .flatMap(({ e_a, e_n = '{}' }) => {
        // Events without a `button_type` give an empty array and vanish in `flatMap`. The default
        // `{}` keeps events without a name from breaking the parser.
        const { reaction_id, button_type } = JSON.parse(e_n);
        return button_type ? [[e_a, reaction_id, button_type]] : [];
      });
  assert.deepEqual(await until(getTrackedReactions, ({ length }) => length > 1), [
    ['ShowReactionSucceed', 'like', 'floating'],
    ['ClickReactionButton', 'like', 'floating'],
  ]);
});
