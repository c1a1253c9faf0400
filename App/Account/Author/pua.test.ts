/*
 * Drives the author actions through a started app, with a fake server in place of the services.
 * The tests compare the requests that arrive there with the state that results, including toasts
 * and the sign-in.
 */
import { createFakeServer, createJwt, oneHourFromNow } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { TokenActions } from '@/Backend/TokenRedux';
import { components } from '@/Components/feature';
import { navigation } from '@/Navigation/feature';
import { pickSlices, startApp } from '@/Store/startApp';
import { account } from '../feature';
import { SessionActions } from '../Member/SessionRedux';
import { AuthActions } from '../Sso/AuthRedux';
import { hasSsoSession } from '../Sso/AuthSelectors';
import { PuaActions } from './PuaRedux';

const start = () => startApp(account, backend, pickSlices(components, navigation));
const { getFollowingsRequest, getMyProfileRequest } = PuaActions;

test("requests the member's author profile with its own token, and resets it on logout", async () => {
  const { run, getState } = await start();
  const server = createFakeServer(() => ({ body: { author: { id: 3 } } }));
  await run(getMyProfileRequest());
  // There is no `pua` token yet, so the worker returns before it calls the API.
  expect(server.requests).toEqual([]);
  await run(TokenActions.generateTokensSuccess({ pua: { token: 'author' } }));
  await run(getMyProfileRequest());
  expect(server.requests).toMatchObject([
    { service: 'PUA_API', path: 'me', headers: { authorization: 'Bearer author' } },
  ]);
  expect(getState().pua.myProfile).toEqual({ id: 3 });
  await run(SessionActions.logout());
  // placeholder
  expect(getState().pua.myProfile).toEqual({});
});

test('loads followed authors in pages, and keeps them if the next page fails', async () => {
  const { run, getState } = await start();
  // The server sends the page token back as the author, so the list shows which pages were loaded
  // and in which order: no token gives 'first', token '2' gives '2'.
  const server = createFakeServer(({ query }) => ({
    body: { followings: [query.pageToken ?? 'first'], pagination: { next: '2' } },
  }));
  // The slash in the ID shows that the path is encoded while the key in the store stays 'a/b'.
  await run(getFollowingsRequest('a/b'));
  await run(getFollowingsRequest('a/b', '2', 30));
  expect(server.requests).toMatchObject([
    { path: 'authors/a%2Fb/followings', query: { pageSize: '18' } },
    { query: { pageToken: '2', pageSize: '30' } },
  ]);
  expect(getState().pua.followings['a/b']).toMatchObject({
    isFetching: false,
    list: ['first', '2'],
  });

  // A request with a page token keeps the list, and a failure changes `isFetching` alone. Page '3'
  // therefore leaves both earlier pages in place.
  server.respond = () => ({ status: 500 });
  await run(getFollowingsRequest('a/b', '3'));
  expect(getState().pua.followings['a/b']).toMatchObject({
    isFetching: false,
    list: ['first', '2'],
  });
  expect(getState().toastr.currentMessage.message?.toastrType).toBe('ERROR');
});

test('an expired author token does not sign the user out', async () => {
  const { run, getState } = await start();
  await run(AuthActions.authLogIn({ authorization: createJwt({ uId: 1, exp: oneHourFromNow }) }));
  // `exp` counts seconds from 1970, so 1 has long passed, while the sign-in token above is good
  // for another hour. Just the author token has run out.
  await run(TokenActions.generateTokensSuccess({ pua: { token: createJwt({ exp: 1 }) } }));
  createFakeServer(() => ({ status: 401 }));
  await run(getMyProfileRequest());
  expect(hasSsoSession(getState().auth)).toBe(true);
});
