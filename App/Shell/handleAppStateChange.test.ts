/*
 * Tests which requests the app sends when it returns from the background, using a fake server and
 * a mocked clock. Each test sends the app to the background, shifts `Date.now`, makes the app
 * active again and reads the server's request log. `handleAppStateChange` is connected through an
 * extra saga, next to the features under test.
 */
import { AuthActions } from '@/Account';
import { account } from '@/Account/feature';
import { createJwt, fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { CommentActions } from '@/Comments/CommentRedux';
import { comments } from '@/Comments/feature';
import { takeEvery } from '@/Store/sagas';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { features } from './features';
import { handleAppStateChange } from './handleAppStateChange';
import { SystemEventActions } from './SystemEventsRedux';

/**
 * 9 × 3600 × 1000 = 32,400,000 milliseconds, or nine hours.
 */
const NIGHT = 9 * 3600 * 1000;
const others = features.filter((feature) => feature !== account && feature !== comments);
const article = { articleId: '7', title: '灯塔', commentUrl: 'https://news.example/article/7' };
const { appStateChanged } = SystemEventActions;

// Each row gives the clock shift, whether the profile API answers on return, and the `user_id`
// expected in each call to the comment API. The test's three list requests lead to four calls, the
// first with the expired token. `undefined` stands for a call without a token.
test.each([
  ['responds', NIGHT, true, ['old', 'new', 'new', 'new']],
  ['responds and the clock was set back', -NIGHT, true, ['old', 'new', 'new', 'new']],
  ['fails at first', NIGHT, false, ['old', undefined, undefined, 'new']],
])(
  'requesting comments after a night in the background keeps the member signed in: the profile API %s',
  async (_, absence, isUp, sent) => {
    // The token that the profile API hands out, or null to make it answer 503. The server reads it
    // at each request, so the test can change it midway.
    let commentToken: string | null = 'old';
    const server = fakeServer(({ service, body }) => {
      if (service === 'VX_PROFILE_API') {
        const profile = { result: { account: { tokens: { comment: commentToken } } } };
        return commentToken ? { body: profile } : { status: 503 };
      }
      // `Object` turns a missing body into an empty object, so reading `user_id` can't throw.
      const isRefused = Object(body).user_id === 'old';
      return { body: { applicationCode: isRefused ? 'P0026' : 'P0000', commentList: [] } };
    });
    const { run, getState } = await startApp(account, comments, withSlicesOnly(...others), {
      sagas: [takeEvery(appStateChanged, handleAppStateChange)],
    });
    await run(AuthActions.authLogIn({ authorization: createJwt({ uId: 7 }) }));

    await run(appStateChanged('background'));
    // The new spy still calls the real clock while the argument is evaluated. The time is then
    // frozen at now plus the absence.
    const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + absence);
    // Drops the requests sent while signing in, so the log starts with the return.
    server.requests = [];
    commentToken = isUp ? 'new' : null;
    // Both actions go into one `run`, so the test awaits nothing between the return and the list
    // request.
    await run(appStateChanged('active'), CommentActions.commentListRequest(article, true));
    commentToken = 'new';
    await run(CommentActions.commentListRequest(article, true));
    await run(CommentActions.commentListRequest(article, true));
    now.mockRestore();

    const asked = server.requests.filter(({ service }) => service === 'COMMENT_API');
    expect(asked.map(({ body }) => Object(body).user_id)).toEqual(sent);
    // A failed token request must not sign the member out.
    expect(getState().auth.authorization).not.toBeNull();
  },
);

test('the remote config reloads after a night in the background, but not after a minute', async () => {
  // Each service fails, as only the attempt to load the config matters here.
  const server = fakeServer(() => ({ status: 503 }));
  const { run } = await startApp(
    backend,
    withSlicesOnly(...features.filter((one) => one !== backend)),
    {
      sagas: [takeEvery(appStateChanged, handleAppStateChange)],
    },
  );
  // The log isn't cleared between calls. The second result would include the first one's requests,
  // but those have to be empty.
  const askedAfter = async (absence: number) => {
    await run(appStateChanged('background'));
    const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + absence);
    await run(appStateChanged('active'));
    now.mockRestore();
    return server.requests.map(({ service }) => service);
  };
  expect(await askedAfter(60_000)).toEqual([]);
  expect(await askedAfter(NIGHT)).toContain('FIREBASE');
});
