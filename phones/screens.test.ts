import { getScreenExamples } from '../e2e/screens.ts';
import { signInAction } from '../e2e/signIn.ts';
import {
  acceptPermissionPrompt,
  advanceTime,
  dispatch,
  emitSystemEvent,
  fireNativeEvent,
  getFocusedScreen,
  getView,
  inspectScreen,
  openLink,
  startApp,
  tap,
  waitFor,
  waitForText,
  warnings,
} from './appDriver.ts';
import { findLayoutFaults } from './findLayoutFaults.ts';
import { connection } from './mockedNetwork.ts';

const os = process.env.EXPO_OS;
jest.setTimeout(600_000);

test(`${os}: in the dark every screen opens with its content in sight, below a clock that can be read`, async () => {
  await startApp();
  await waitForText(/^停运十二年/);
  await acceptPermissionPrompt('pushes');
  if (os === 'ios') await acceptPermissionPrompt('tracking');
  await emitSystemEvent('appearanceChanged', { colorScheme: 'dark' });
  await dispatch(signInAction(8));
  await dispatch({ type: 'LOGIN_REQUEST', method: 'phone', authId: '+85291110001' });
  const bookmarkParams = [{ articleId: '64001', articleUrl: '' }];
  await dispatch({ type: 'ADD_BOOKMARK_ARTICLES', bookmarkParams });

  const layOut = async (what: string) => {
    for (const fault of await findLayoutFaults(getFocusedScreen()))
      warnings.add(`${what}: ${fault}`);
  };
  for (const [routeName, [text, params]] of Object.entries(getScreenExamples('4700'))) {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName, params });
    const isGallery = routeName.includes('PhotoStory');
    if (isGallery) {
      await fireNativeEvent('gallery-pages', 'layout', { layout: { width: 390, height: 844 } });
    }
    await waitFor(() => {
      const { fontWeights, ...seen } = inspectScreen();
      expect({ routeName, ...seen }).toEqual({
        routeName,
        text: expect.stringContaining(text),
        hasStatusBar: !isGallery,
        isClockReadable: true,
        isGroundFitting: true,
        isToastInSight: true,
        hasGlass: false,
        hasRivalOfList: false,
      });
      // It would draw them as regular.
      if (os === 'android') expect(fontWeights).not.toContainEqual(expect.stringMatching(/[56]00/));
    });
    // It has a table, which comes last.
    if (routeName === 'ArticleDetail') await waitFor(() => getView('RNCWebView'));
    await layOut(routeName);
    if (!routeName.startsWith('Tabbar')) await dispatch({ type: 'Navigation/BACK' });
  }

  await openLink('zabro://article?id=20002');
  await waitForText(/^很多人第一次/);
  await tap(/^\d\d:\d\d$/);
  await waitFor(() => getView('RNCWebView'));
  await layOut("YouTube's player");
  await dispatch({ type: 'Navigation/BACK' });

  const open = (routeName: string) => dispatch({ type: 'Navigation/NAVIGATE', routeName });
  const back = () => dispatch({ type: 'Navigation/BACK' });
  const readClock = () => waitFor(() => expect(inspectScreen().isStatusBarReadable).toBe(true));
  await open('MyMembershipPoint');
  await open('Auth');
  await readClock();
  await back();
  await readClock();
  // The phone's appearance changes while another page lies over the light one.
  await open('Setting');
  await emitSystemEvent('appearanceChanged', { colorScheme: 'light' });
  await readClock();
  await back();
  await emitSystemEvent('appearanceChanged', { colorScheme: 'dark' });
  await advanceTime(1000);
  await readClock();

  connection.isSlow = true;
  await openLink('zabro://search?keyword=潮汐');
  await advanceTime(1000);
  await layOut('what stands in the place of news on their way');

  // The sandbox has a notification that nobody can read.
  expect([...warnings]).toEqual([expect.stringContaining('(skipped)')]);
});
