import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, until } from './app.ts';
import { completeSignIn, signInAction } from './signIn.ts';

const { open, sandbox } = journey();

const configs = (mode: string) => ({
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
const article = {
  type: 'Navigation/NAVIGATE',
  routeName: 'ArticleDetail',
  params: { articleId: '64001' },
};

/** The article, to which readers may react. */
async function openArticle(mode: string) {
  await sandbox.config({ appConfig: { isPGCReactionEnable: true } });
  const app = await open();
  await until(() => app.state('app.appConfig.isPGCReactionEnable'), Boolean);
  await app.dispatch(configs(mode));
  await app.dispatch(article);
  return app;
}

test('a reader picks one of several reactions, then another one in its place, and finds it after a restart', async () => {
  const { page, dispatch, state } = await openArticle('multiplePick1');
  const floating = page.getByTestId('articleDetail-multiReactionExpand-button');
  const counts = async () => {
    const entries = (await state('reactions.myReactions.article/64001')) as {
      reactionId: string;
      count: number;
      totalCount: number;
    }[];
    return entries.map(({ reactionId, count, totalCount }) => [reactionId, count, totalCount]);
  };
  await floating.waitFor();
  const [like, love, wow] = (await until(counts, ({ length }) => length === 3)).map(([, , total]) =>
    Number(total),
  );
  assert(like && love && wow);

  const pick = async (reaction: string) => {
    await floating.tap();
    await page.getByTestId(`articleDetail-reaction-${reaction}-button`).tap();
  };
  // A guest signs in first; then it counts.
  await pick('love');
  assert.deepEqual((await counts())[1], ['love', 0, love]);
  await completeSignIn(page);
  await until(counts, (all) => all[1]?.[1] === 1);
  assert.deepEqual((await counts())[1], ['love', 1, love + 1]);

  await pick('wow');
  const picked = [
    ['like', 0, like],
    ['love', 0, love],
    ['wow', 1, wow + 1],
  ];
  assert.deepEqual(await counts(), picked);

  await page.reload();
  await dispatch(article);
  const bar = page.getByTestId('articleDetail-reactionCountBar-wow-button-text');
  await page.mouse.move(195, 400);
  await until(async () => {
    await page.mouse.wheel(0, 500);
    return bar.isVisible();
  }, Boolean);
  const kept = (await counts()).find(([reaction]) => reaction === 'wow');
  assert.equal(kept?.[1], 1);
});

test('where there is one reaction, the like below the text counts it, and is reported', async () => {
  const { page, dispatch, device } = await openArticle('single');
  await dispatch(signInAction());
  await page.getByTestId('articleDetail-thumbsUp-button').tap();
  await device('setAppState', 'background');
  const reported = async () =>
    (await sandbox.requests('PIWIK'))
      .flatMap(({ body }) => (body as { requests: { e_a?: string; e_n?: string }[] }).requests)
      .flatMap(({ e_a, e_n = '{}' }) => {
        const { reaction_id, button_type } = JSON.parse(e_n);
        return button_type ? [[e_a, reaction_id, button_type]] : [];
      });
  assert.deepEqual(await until(reported, ({ length }) => length > 1), [
    ['ShowReactionSucceed', 'like', 'floating'],
    ['ClickReactionButton', 'like', 'floating'],
  ]);
});
