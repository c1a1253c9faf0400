import { fakeServer, token } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { startApp, stateOf } from '@/Store/startApp';
import { account } from '../feature';
import { AuthActions } from '../SignOn/AuthRedux';
import { MyProfileActions } from './MyProfileRedux';

test('a name that is changed while the profile is on its way stays', async () => {
  let firstName = '海风';
  const { promise: gone, resolve: letGo } = Promise.withResolvers<void>();
  let isSlow = false;
  fakeServer(async ({ path, body }) => {
    if (path === 'vornix/updateprofile') ({ firstName } = body as { firstName: string });
    const answer = { body: { result: { account: { firstName } } } };
    if (path === 'vornix/profile' && isSlow) {
      isSlow = false;
      await gone;
    }
    return answer;
  });
  const { run, begin, getState } = await startApp(account, stateOf(backend, components));
  await run(AuthActions.authLogIn({ authorization: token({ uId: 7 }) }));
  isSlow = true;
  await begin(MyProfileActions.getProfileRequest());
  const change = { firstName: '潮声', gender: 0, dateOfBirth: '' };
  await begin(MyProfileActions.updateMyProfileRequest(change));
  letGo();
  await run();
  expect(getState().vxProfile.profile?.name).toBe('潮声');
});
