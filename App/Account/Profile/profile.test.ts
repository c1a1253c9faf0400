import { createJwt, fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { navigation } from '@/Navigation/feature';
import { reportNetworkResponse } from '@/Platform/Network/autoRetry';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { account } from '../feature';
import { AuthActions } from '../SignOn/AuthRedux';
import { MyProfileActions } from './MyProfileRedux';

test.each([
  ['is on its way', false],
  ['is asked for again, since it broke off,', true],
])('a name that is changed while the profile %s stays', async (_, hasBrokenOff) => {
  let firstName = '海风';
  let network: 'works' | 'is slow' | 'breaks off' = 'works';
  const { promise: gone, resolve: letGo } = Promise.withResolvers<void>();
  fakeServer(async ({ path, body }) => {
    if (network === 'breaks off') throw new Error('in a tunnel');
    if (path === 'vornix/updateprofile') ({ firstName } = body as { firstName: string });
    const answer = { body: { result: { account: { firstName } } } };
    if (path === 'vornix/profile' && network === 'is slow') await gone;
    return answer;
  });
  const { run, begin, getState } = await startApp(
    account,
    withSlicesOnly(backend, components, navigation),
  );
  await run(AuthActions.authLogIn({ authorization: createJwt({ uId: 7 }) }));
  network = hasBrokenOff ? 'breaks off' : 'is slow';
  await begin(MyProfileActions.getProfileRequest());
  network = 'is slow';
  reportNetworkResponse();
  await begin();
  const change = { firstName: '潮声', gender: 0, dateOfBirth: '' };
  await begin(MyProfileActions.updateMyProfileRequest(change));
  letGo();
  await run();
  expect(getState().vxProfile.profile?.name).toBe('潮声');
});
