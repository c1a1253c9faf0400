/*
 * Walks the app through the screen examples in dark mode as a signed-in member with one bookmark,
 * then replays a few sequences with links, covered screens and a slow connection. Layout faults
 * and the app's own warnings end up in the shared `warnings`, which the last assertion compares as
 * a whole. A layout fault therefore fails the test only at the end, together with the others. The
 * steps build on each other's navigation state and color scheme, so their order matters.
 */
import { getScreenExamples } from '../e2e/screens.ts';
import { createSignInAction } from '../e2e/signIn.ts';
import {
  acceptPermissionPrompt,
  advanceTime,
  describeFocusedScreen,
  dispatch,
  emitSystemEvent,
  fireNativeEvent,
  getFocusedScreen,
  getNativeView,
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
// Ten minutes, because a single test opens all the screens one after another.
jest.setTimeout(600_000);

test(`${os}: in dark mode, every screen opens with visible content and a readable status bar`, async () => {
  await startApp();
  await waitForText(/^停运十二年/);
  await acceptPermissionPrompt('pushes');
  if (os === 'ios') await acceptPermissionPrompt('tracking');
  await emitSystemEvent('appearanceChanged', { colorScheme: 'dark' });
  await dispatch(createSignInAction(8));
  await dispatch({ type: 'LOGIN_REQUEST', method: 'phone', authId: '+85291110001' });
  const bookmarkParams = [{ articleId: '64001', articleUrl: '' }];
  await dispatch({ type: 'ADD_BOOKMARK_ARTICLES', bookmarkParams });

  const checkLayout = async (what: string) => {
    for (const fault of await findLayoutFaults(getFocusedScreen()))
      warnings.add(`${what}: ${fault}`);
  };
  for (const [routeName, [text, params]] of Object.entries(getScreenExamples('4700'))) {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName, params });
    const isGallery = routeName.includes('PhotoStory');
    if (isGallery) {
      // Nothing measures views in a test, so this event gives the gallery the size of its pages.
      await fireNativeEvent('gallery-pages', 'layout', { layout: { width: 390, height: 844 } });
    }
    // `routeName` is compared too, so that a failure names its screen. `toEqual` also rejects
    // additional fields, so a new one in the description needs a value here.
    await waitFor(() => {
      const { fontWeights, ...seen } = describeFocusedScreen();
      expect({ routeName, ...seen }).toEqual({
        routeName,
        text: expect.stringContaining(text),
        hasStatusBar: !isGallery,
        isStatusBarReadable: true,
        hasMatchingBackground: true,
        isToastVisible: true,
        hasGlassHeaderButtons: false,
        hasConflictingScrollsToTop: false,
      });
      // Android renders font weights of 500 and 600 as regular, so the app must not use them.
      if (os === 'android') expect(fontWeights).not.toContainEqual(expect.stringMatching(/[56]00/));
    });
    // Wait for the article's table, which is a WebView and loads last.
    if (routeName === 'ArticleDetail') await waitFor(() => getNativeView('RNCWebView'));
    await checkLayout(routeName);
    // Closes the screen before the next example, so that screens don't pile up. Tabs are left
    // open.
    if (!routeName.startsWith('Tabbar')) await dispatch({ type: 'Navigation/BACK' });
  }

  await openLink('zabro://article?id=20002');
  await waitForText(/^很多人第一次/);
  await tap(/^\d\d:\d\d$/);
  await waitFor(() => getNativeView('RNCWebView'));
  await checkLayout("YouTube's player");
  await dispatch({ type: 'Navigation/BACK' });

  const open = (routeName: string) => dispatch({ type: 'Navigation/NAVIGATE', routeName });
  const back = () => dispatch({ type: 'Navigation/BACK' });
  const checkStatusBar = () =>
    waitFor(() => expect(describeFocusedScreen().isStatusBarReadable).toBe(true));
  await open('MyMembershipPoint');
  await open('Auth');
  await checkStatusBar();
  await back();
  // The covered screen has to get its own status bar style back when it reappears.
  await checkStatusBar();
  // Change the system's color scheme while the settings cover a screen that is always light.
  await open('Setting');
  await emitSystemEvent('appearanceChanged', { colorScheme: 'light' });
  await checkStatusBar();
  await back();
  await emitSystemEvent('appearanceChanged', { colorScheme: 'dark' });
  // `waitFor` ends at the first success, so without this pause it could pass before a late change
  // of the status bar.
  await advanceTime(1000);
  await checkStatusBar();

  // Stays slow until the end, so steps that need loaded content have to come earlier.
  connection.isSlow = true;
  await openLink('zabro://search?keyword=潮汐');
  await advanceTime(1000);
  await checkLayout('skeletons of loading news');

  // The sandbox sends an invalid notification, which the app skips with a warning. No other warnings are expected.
  expect([...warnings]).toEqual([expect.stringContaining('(skipped)')]);
});
