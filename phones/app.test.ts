import { StyleSheet } from 'react-native';
import { createSignInAction } from '../e2e/signIn.ts';
import {
  acceptPermissionPrompt,
  advanceTime,
  describeFocusedScreen,
  dispatch,
  emitSystemEvent,
  fireNativeEvent,
  getNativeView,
  openAppWindow,
  openLink,
  startApp,
  tap,
  tapPushNotification,
  typeText,
  waitFor,
  waitForText,
  waitUntilTextDisappears,
  warnings,
} from './appDriver.ts';
import { backends, connection } from './mockedNetwork.ts';
import { deviceId, phone } from './mockedSystem.ts';

const os = process.env.EXPO_OS;
// Each test loads the whole app, which takes long on a busy machine.
jest.setTimeout(600_000);

afterEach(() => {
  const messages = [...warnings];
  warnings.clear();
  expect(messages).toEqual([]);
});

test(`${os}: articles, push notifications, videos, links, logins and the scanner work`, async () => {
  await startApp();
  await waitForText(/^停运十二年/);
  await acceptPermissionPrompt('pushes');
  if (os === 'ios') await acceptPermissionPrompt('tracking');
  expect(phone.permissionPrompt).toBeNull();

  // VoiceOver taps a `Text` at its initial position, even if the list has scrolled since. A `View` has no such bug.
  if (os === 'ios') expect(getNativeView('articleList-articleTitle0-text').type).toBe('View');
  await tap(/^停运十二年/);
  await waitForText(/^清晨5点52分/);
  await waitFor(() =>
    expect(backends.handleControlRequest('GET', 'requests', null).body).toContainEqual(
      expect.objectContaining({
        service: 'FIREBASE',
        body: expect.objectContaining({
          events: expect.arrayContaining([expect.objectContaining({ name: 'ViewArticle' })]),
        }),
      }),
    ),
  );

  await tapPushNotification({ body: '大潮', additionalData: { url: 'zabro://article?id=1002' } });
  await waitForText(/^农历八月十八/);
  expect(backends.handleControlRequest('GET', 'requests', null).body).toContainEqual(
    expect.objectContaining({
      service: 'TRACK',
      body: expect.objectContaining({ uid: deviceId, message: '大潮' }),
    }),
  );

  await tap(/^\d\d:\d\d$/);
  await fireNativeEvent('VideoView', 'fullscreenEnter');
  expect(phone.canRotate).toBe(os === 'ios');
  await fireNativeEvent('VideoView', 'fullscreenExit');
  expect(phone.canRotate).toBe(false);
  // iOS also reports `fullscreenEnter` after a canceled pinch. The next touch must lock the app to portrait again.
  if (os === 'ios') {
    await fireNativeEvent('VideoView', 'fullscreenEnter');
    await fireNativeEvent('VideoView', 'touchStart');
    expect(phone.canRotate).toBe(false);
  }

  await openLink('https://www.vornix.localhost/china/1004');
  await waitForText(/^杨浦区春晖里/);

  await openLink('zabro://photostory?id=7011');
  await waitForText('文化');
  await fireNativeEvent('gallery-pages', 'layout', { layout: { width: 390, height: 844 } });
  await waitForText(/^海水退到最低处的那天/);
  // Images keep their full resolution, otherwise they would be blurred when the user zooms in.
  const images = getNativeView('gallery-pages').queryAll(({ type }) => type.includes('ExpoImage'));
  const unscaledProps = os === 'ios' ? { allowDownscaling: false } : { contentFit: 'fill' };
  expect(images.map(({ props }) => props)).toContainEqual(expect.objectContaining(unscaledProps));

  await dispatch(createSignInAction(7));
  phone.webData = new Set(['cookies', 'pages']);
  await dispatch(createSignInAction(8));
  await waitFor(() => expect(phone.webData).toEqual(new Set()));

  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  await tap('退出');
  const question = '确定要退出？';
  if (os === 'ios') expect(phone.actionSheetTitle).toBe(question);
  else await waitForText(question);
  // Wait until the action sheet's opening animation has ended, because the link can't close it earlier.
  await advanceTime(500);
  await openLink('zabro://article?id=1002');
  await waitForText(/^农历八月十八/);
  await waitUntilTextDisappears(question);
  expect(phone.actionSheetTitle).toBeNull();

  const openScanner = async () => {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'QRCodeScanner' });
    await waitFor(() => getNativeView('ExpoCamera'));
  };
  const scan = () => fireNativeEvent('ExpoCamera', 'barcodeScanned', { data: 'shop' });
  await openScanner();
  // The scanner must ignore codes while the user swipes back, and read codes again if the user cancels the swipe.
  await fireNativeEvent('ExpoCamera', 'willDisappear');
  await scan();
  await advanceTime(600);
  getNativeView('ExpoCamera');
  await fireNativeEvent('ExpoCamera', 'gestureCancel');
  await scan();
  await advanceTime(600);
  expect(() => getNativeView('ExpoCamera')).toThrow();

  await openScanner();
  await scan();
  // Go back just before the scanner closes automatically. The screen that the scanner covered must stay open.
  await dispatch({ type: 'Navigation/BACK' });
  await advanceTime(600);
  expect(describeFocusedScreen().text).toContain('农历八月十八');

  connection.isOnline = false;
  await startApp();
  await waitForText(/^停运十二年/);
});

/** Checks that Android's keyboard doesn't cover the page. On iOS, web pages adjust themselves. */
async function checkKeyboard() {
  const getBottomMargin = (view = getNativeView('RNCWebView').parent): number =>
    view
      ? (StyleSheet.flatten(view.props.style)?.marginBottom ?? 0) + getBottomMargin(view.parent)
      : 0;
  const before = getBottomMargin();
  const keyboard = os === 'ios' ? 'keyboardWill' : 'keyboardDid';
  await emitSystemEvent(`${keyboard}Show`, { endCoordinates: { height: 300 } });
  expect(getBottomMargin() - before).toBe(os === 'android' ? 300 : 0);
  await emitSystemEvent(`${keyboard}Hide`, {});
}

test(`${os}: a web page adjusts to the keyboard, and reloads after a crash or in a new window`, async () => {
  connection.isOnline = true;
  const closeFirst = await startApp();
  await dispatch({ type: 'UPDATE_ACCESS_TOKEN', accessToken: 'secret' });
  await openLink('zabro://webview?url=http://www.vornix.localhost/tides');
  const waitForPage = () =>
    waitFor(() => expect(describeFocusedScreen().text).toContain('江水倒流'));
  await waitForPage();
  // Simulate the server's redirect for members.
  const url = 'http://m.vornix.localhost/tides';
  await fireNativeEvent('RNCWebView', 'shouldStartLoadWithRequest', { url, lockIdentifier: url });
  await waitForPage();
  await checkKeyboard();
  // If `geolocationEnabled` is true, Android shares the user's location with every page without asking.
  expect(getNativeView('RNCWebView').props.geolocationEnabled).toBe(false);

  const killPage = () =>
    fireNativeEvent(
      'RNCWebView',
      os === 'ios' ? 'contentProcessDidTerminate' : 'renderProcessGone',
    );
  const expectNoPage = () => expect(() => getNativeView('RNCWebView')).toThrow();
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  await killPage();
  expectNoPage();
  await emitSystemEvent('appStateDidChange', { app_state: 'background' });
  await dispatch({ type: 'Navigation/BACK' });
  expectNoPage();
  await emitSystemEvent('appStateDidChange', { app_state: 'active' });
  await waitForPage();

  // After a second crash, the page only reloads when the user taps the error message, as it might crash forever.
  await killPage();
  await tap(/^网络连线问题/);
  await waitForPage();

  // When the user changes the text size, Android opens a new window and may close the old one later.
  const closeSecond = await openAppWindow();
  await closeFirst();
  await waitForPage();
  await openLink('zabro://article?id=1002');
  await waitForText(/^农历八月十八/);

  // The attribution library can report the same tap on a link twice.
  for (const _ of ['once', 'again']) {
    await emitSystemEvent('attributed', { params: { link: 'zabro://article?id=64001' } });
  }
  // The back button closes the window, and another link opens a new window.
  await closeSecond();
  await openAppWindow('https://www.vornix.localhost/china/1004');
  await waitForText(/^杨浦区春晖里/);
});

test(`${os}: a guest can open an article with a table, sign in to comment, and play videos in a list`, async () => {
  const mockNewsfeed = (path: string, body: object) =>
    backends.handleControlRequest('POST', 'content', { service: 'VX_NEWSFEED_API', path, body });
  await startApp();
  await dispatch({ type: 'SIGN_OUT' });
  const blocks = [{ blockType: 'table', htmlString: '<table></table>' }];
  mockNewsfeed('articles/64001', { articleId: 64001, title: '步道', blocks });
  await openLink('zabro://article?id=64001');
  await waitFor(() => getNativeView('RNCWebView'));
  await fireNativeEvent('RNCWebView', 'message', { data: '400', url: 'http://com.vornix.news' });

  const signIn = async () => {
    await waitFor(() => expect(describeFocusedScreen().text).toContain('登录 Vornix'));
    await dispatch(createSignInAction());
  };
  await fireNativeEvent('articleDetail-actionBar-comment-button', 'press');
  await signIn();
  await waitForText('发布');
  if (os === 'ios') {
    await dispatch({ type: 'SIGN_OUT' });
    await tap('举报');
    await signIn();
    await waitFor(() => expect(phone.actionSheetTitle).toMatch('举报'));
  }

  const createVideoItem = (type: string, duration: number) => {
    const video = { type, videoId: 'tower', duration };
    const data = { articleId: duration, title: type, displayMode: 'big_image', video };
    return { type: 1, data };
  };
  mockNewsfeed('feed/zone/64', {
    items: [createVideoItem('self_host_video', 15), createVideoItem('youtube', 16)],
  });
  const params = { categoryId: '64', name: '旅行' };
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'ActivityScreen', params });
  await tap('00:16');
  await tap('00:15');
});

test(`${os}: the loading overlay and alerts are visible above the sign-in`, async () => {
  await startApp();
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Auth' });
  await checkKeyboard();
  await dispatch({ type: 'Navigation/BACK' });

  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Login' });
  await tap('电邮登入');
  // Keyboards append a space to suggested email addresses, which the app has to ignore.
  await typeText('bindEmail-input-passwordInput', 'haifeng@vornix.example ');
  const { nativeForegroundAndroid } = getNativeView('bindEmail-usePasswordLogin-touch').props;
  expect(nativeForegroundAndroid?.type).toBe(os === 'android' ? 'RippleAndroid' : undefined);
  await tap('以密码登入');
  await waitForText('重设密码');
  for (const _ of ['password', 'address']) await dispatch({ type: 'Navigation/BACK' });
  // Look for overlays in the modal, because the user can't see overlays behind the modal.
  const waitForInModal = (what: string, count = 1) =>
    waitFor(() => {
      const seen = getNativeView('Modal').queryAll(
        ({ type, children }) => type === what || children[0] === what,
      );
      expect(seen.length).toBe(count);
    });
  const setLoadingOverlay = (isActivityIndicatorShown: boolean) =>
    dispatch({ type: 'SET_IS_ACTIVITY_INDICATOR_SHOWN', isActivityIndicatorShown });
  await setLoadingOverlay(true);
  await waitForInModal('ActivityIndicator');
  await setLoadingOverlay(false);

  const message = '两个账户已合并';
  await dispatch({ type: 'OPEN_POP_UP_ALERT', props: { message } });
  if (os === 'ios') {
    await waitForInModal(message);
    await dispatch({ type: 'CLOSE_POP_UP_ALERT' });
    await waitForInModal(message, 0);
    await dispatch({ type: 'Navigation/BACK' });
    await dispatch({ type: 'OPEN_POP_UP_ALERT', props: { message } });
  }
  await waitForText(message);
});
