/*
 * Checks what a return to the foreground does to the comment token and the remote config, by
 * running the refresh saga against a fake server. Both tests send the app to the background, shift
 * `Date.now`, and then make the app active. The order matters, because the saga stores the
 * background time from the clock and later measures the absence against it.
 */
import { AuthActions } from '@/Account';
import { account } from '@/Account/feature';
import { createFakeServer, createJwt } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { CommentActions } from '@/Comments/CommentRedux';
import { comments } from '@/Comments/feature';
import { takeEvery } from '@/Store/sagas';
import { pickSlices, startApp } from '@/Store/startApp';
import { features } from './features';
import { refreshDataOnForeground } from './refreshDataOnForeground';
import { SystemEventActions } from './SystemEventsRedux';

const NINE_HOURS = 9 * 3600 * 1000;
const others = features.filter((feature) => feature !== account && feature !== comments);
const article = { articleId: '7', title: '灯塔', commentUrl: 'https://news.example/article/7' };
const { appStateChanged } = SystemEventActions;

// Three list requests give four comment calls, because the server rejects the token 'old' and that
// request is repeated. In the last row, the repeat and the second request carry no token, and the
// third request carries 'new'.
test.each([
  ['responds', NINE_HOURS, true, ['old', 'new', 'new', 'new']],
  ['responds and the clock was set back', -NINE_HOURS, true, ['old', 'new', 'new', 'new']],
  ['fails at first', NINE_HOURS, false, ['old', undefined, undefined, 'new']],
])(
  'requesting comments after a night in the background keeps the member signed in: the profile API %s',
  async (_, timeInBackground, isServerUp, expectedTokens) => {
    let commentToken: string | null = 'old';
    const server = createFakeServer(({ service, body }) => {
      if (service === 'VX_PROFILE_API') {
        const profile = { result: { account: { tokens: { comment: commentToken } } } };
        return commentToken ? { body: profile } : { status: 503 };
      }
      const isTokenRejected = Object(body).user_id === 'old';
      return { body: { applicationCode: isTokenRejected ? 'P0026' : 'P0000', commentList: [] } };
    });
    const { run, getState } = await startApp(account, comments, pickSlices(...others), {
      sagas: [takeEvery(appStateChanged, refreshDataOnForeground)],
    });
    await run(AuthActions.authLogIn({ authorization: createJwt({ uId: 7 }) }));

    await run(appStateChanged('background'));
    // The argument reads the real time through the new spy, which calls the original until a
    // return value is set. Afterwards the clock stands still.
    const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + timeInBackground);
    // Drops the requests made by the sign-in, so that only those after the return are compared.
    server.requests = [];
    commentToken = isServerUp ? 'new' : null;
    // Both actions go into one run, so the comment request doesn't wait for the refresh and still
    // carries 'old'.
    await run(appStateChanged('active'), CommentActions.commentListRequest(article, true));
    commentToken = 'new';
    await run(CommentActions.commentListRequest(article, true));
    await run(CommentActions.commentListRequest(article, true));
    now.mockRestore();

    const commentRequests = server.requests.filter(({ service }) => service === 'COMMENT_API');
    expect(commentRequests.map(({ body }) => Object(body).user_id)).toEqual(expectedTokens);
    expect(getState().auth.authorization).not.toBeNull();
  },
);

test('the remote config reloads after a night in the background, but not after a minute', async () => {
  const server = createFakeServer(() => ({ status: 503 }));
  const { run } = await startApp(
    backend,
    pickSlices(...features.filter((one) => one !== backend)),
    {
      sagas: [takeEvery(appStateChanged, refreshDataOnForeground)],
    },
  );
  const getServicesRequestedAfter = async (timeInBackground: number) => {
    await run(appStateChanged('background'));
    const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + timeInBackground);
    await run(appStateChanged('active'));
    now.mockRestore();
    return server.requests.map(({ service }) => service);
  };
  // The short absence has to come first, because `server.requests` isn't emptied here and the
  // helper returns the whole list.
  expect(await getServicesRequestedAfter(60_000)).toEqual([]);
  expect(await getServicesRequestedAfter(NINE_HOURS)).toContain('FIREBASE');
});
