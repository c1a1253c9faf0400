/*
 * Checks that a profile response which arrives late doesn't overwrite a name changed in the
 * meantime. The fake server follows the `network` mode that the test switches between steps: the
 * profile response is held back, the new name is saved, and only then is the response released.
 */
import { createFakeServer, createJwt } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { navigation } from '@/Navigation/feature';
import { retryFailedRequests } from '@/Platform/Network/autoRetry';
import { pickSlices, startApp } from '@/Store/startApp';
import { account } from '../feature';
import { AuthActions } from '../Sso/AuthRedux';
import { MyProfileActions } from './MyProfileRedux';

test.each([
  ['request is pending', false],
  ['request is retried after a connection error', true],
])('keeps a name that is changed while the profile %s', async (_, hasConnectionError) => {
  let firstName = '海风';
  let network: 'online' | 'slow' | 'offline' = 'online';
  const { promise: released, resolve: releaseResponses } = Promise.withResolvers<void>();
  createFakeServer(async ({ path, body }) => {
    if (network === 'offline') throw new Error('connection error');
    if (path === 'vornix/updateprofile') ({ firstName } = body as { firstName: string });
    // Built before the wait, so a held profile response keeps the name from when its request
    // arrived. Built after it, the response would already carry '潮声' and the test could no longer
    // detect an overwrite.
    const response = { body: { result: { account: { firstName } } } };
    if (path === 'vornix/profile' && network === 'slow') await released;
    return response;
  });
  const { run, dispatchAndFlush, getState } = await startApp(
    account,
    pickSlices(backend, components, navigation),
  );
  await run(AuthActions.authLogIn({ authorization: createJwt({ uId: 7 }) }));
  // When offline, the first request fails and is sent again in `slow` mode, so both cases reach
  // the update with a response still held.
  network = hasConnectionError ? 'offline' : 'slow';
  await dispatchAndFlush(MyProfileActions.getProfileRequest());
  network = 'slow';
  retryFailedRequests();
  await dispatchAndFlush();
  const change = { firstName: '潮声', gender: 0, dateOfBirth: '' };
  await dispatchAndFlush(MyProfileActions.updateMyProfileRequest(change));
  releaseResponses();
  await run();
  expect(getState().vxProfile.profile?.name).toBe('潮声');
});
