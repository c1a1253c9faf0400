import { StyleSheet } from 'react-native';
import { signInAction } from '../e2e/signIn.ts';
import {
  acceptPermissionPrompt,
  advanceTime,
  dispatch,
  emitSystemEvent,
  fireNativeEvent,
  getView,
  inspectScreen,
  openLink,
  openWindow,
  startApp,
  tap,
  tapPush,
  typeText,
  waitFor,
  waitForNoText,
  waitForText,
  warnings,
} from './appDriver.ts';
import { backends, connection } from './mockedNetwork.ts';
import { deviceId, phone } from './mockedSystem.ts';

const os = process.env.EXPO_OS;
// The whole app loads here, twice; a busy machine needs its time for that.
jest.setTimeout(600_000);

afterEach(() => {
  const heard = [...warnings];
  warnings.clear();
  expect(heard).toEqual([]);
});

test(`${os}: news, an article, a push, a film, a link, another reader, and the news again without a network`, async () => {
  await startApp();
  await waitForText(/^停运十二年/);
  await acceptPermissionPrompt('pushes');
  if (os === 'ios') await acceptPermissionPrompt('tracking');
  expect(phone.permissionPrompt).toBeNull();

  // VoiceOver presses a text where it stood when it was first read out; lists scroll.
  if (os === 'ios') expect(getView('articleList-articleTitle0-text').type).toBe('View');
  await tap(/^停运十二年/);
  await waitForText(/^清晨5点52分/);
  await waitFor(() =>
    expect(backends.steer('GET', 'requests', null).body).toContainEqual(
      expect.objectContaining({
        service: 'FIREBASE',
        body: expect.objectContaining({
          events: expect.arrayContaining([expect.objectContaining({ name: 'ViewArticle' })]),
        }),
      }),
    ),
  );

  await tapPush({ body: '大潮', additionalData: { url: 'zabro://article?id=1002' } });
  await waitForText(/^农历八月十八/);
  expect(backends.steer('GET', 'requests', null).body).toContainEqual(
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
  // An iPhone says nothing of a pinch that is taken back.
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
  // Else it is blurred when the reader enlarges it.
  const pictures = getView('gallery-pages').queryAll(({ type }) => type.includes('ExpoImage'));
  const whole = os === 'ios' ? { allowDownscaling: false } : { contentFit: 'fill' };
  expect(pictures.map(({ props }) => props)).toContainEqual(expect.objectContaining(whole));

  await dispatch(signInAction(7));
  phone.webData = new Set(['cookies', 'pages']);
  await dispatch(signInAction(8));
  await waitFor(() => expect(phone.webData).toEqual(new Set()));

  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  await tap('退出');
  const question = '确定要退出？';
  if (os === 'ios') expect(phone.actionSheetTitle).toBe(question);
  else await waitForText(question);
  // While it still comes, it takes no answer.
  await advanceTime(500);
  await openLink('zabro://article?id=1002');
  await waitForText(/^农历八月十八/);
  await waitForNoText(question);
  expect(phone.actionSheetTitle).toBeNull();

  const openScanner = async () => {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'QRCodeScanner' });
    await waitFor(() => getView('ExpoCamera'));
  };
  const scan = () => fireNativeEvent('ExpoCamera', 'barcodeScanned', { data: 'shop' });
  await openScanner();
  // An iPhone's reader swipes back, and thinks better of it.
  await fireNativeEvent('ExpoCamera', 'willDisappear');
  await scan();
  await advanceTime(600);
  getView('ExpoCamera');
  await fireNativeEvent('ExpoCamera', 'gestureCancel');
  await scan();
  await advanceTime(600);
  expect(() => getView('ExpoCamera')).toThrow();

  await openScanner();
  await scan();
  // Just before the scanner closes by itself.
  await dispatch({ type: 'Navigation/BACK' });
  await advanceTime(600);
  expect(inspectScreen().text).toContain('农历八月十八');

  connection.isOnline = false;
  await startApp();
  await waitForText(/^停运十二年/);
});

/** Android's keyboard lies over a page, which has to make room. An iPhone's page makes it by itself. */
async function typeOnPage() {
  const roomBelow = (view = getView('RNCWebView').parent): number =>
    view ? (StyleSheet.flatten(view.props.style)?.marginBottom ?? 0) + roomBelow(view.parent) : 0;
  const before = roomBelow();
  const keyboard = os === 'ios' ? 'keyboardWill' : 'keyboardDid';
  await emitSystemEvent(`${keyboard}Show`, { endCoordinates: { height: 300 } });
  expect(roomBelow() - before).toBe(os === 'android' ? 300 : 0);
  await emitSystemEvent(`${keyboard}Hide`, {});
}

test(`${os}: a web page makes room for the keyboard, and comes back after the system has ended it or the window`, async () => {
  connection.isOnline = true;
  const closeFirst = await startApp();
  await dispatch({ type: 'UPDATE_ACCESS_TOKEN', accessToken: 'secret' });
  await openLink('zabro://webview?url=http://www.vornix.localhost/tides');
  const seePage = () => waitFor(() => expect(inspectScreen().text).toContain('江水倒流'));
  await seePage();
  // Its server sends a member on.
  const url = 'http://m.vornix.localhost/tides';
  await fireNativeEvent('RNCWebView', 'shouldStartLoadWithRequest', { url, lockIdentifier: url });
  await seePage();
  await typeOnPage();
  // Else Android tells every page where the reader is, unasked.
  expect(getView('RNCWebView').props.geolocationEnabled).toBe(false);

  const end = () =>
    fireNativeEvent(
      'RNCWebView',
      os === 'ios' ? 'contentProcessDidTerminate' : 'renderProcessGone',
    );
  const seeNoPage = () => expect(() => getView('RNCWebView')).toThrow();
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  await end();
  seeNoPage();
  await emitSystemEvent('appStateDidChange', { app_state: 'background' });
  await dispatch({ type: 'Navigation/BACK' });
  seeNoPage();
  await emitSystemEvent('appStateDidChange', { app_state: 'active' });
  await seePage();

  // It might do so for ever.
  await end();
  await tap(/^网络连线问题/);
  await seePage();

  // For another text size Android opens a new window, and may close the old one only then.
  const closeSecond = await openWindow();
  await closeFirst();
  await seePage();
  await openLink('zabro://article?id=1002');
  await waitForText(/^农历八月十八/);

  // The attribution service may tell of one tap twice.
  for (const _ of ['once', 'again']) {
    await emitSystemEvent('attributed', { params: { link: 'zabro://article?id=64001' } });
  }
  // "Back" closes the window, and another link opens the next one.
  await closeSecond();
  await openWindow('https://www.vornix.localhost/china/1004');
  await waitForText(/^杨浦区春晖里/);
});

test(`${os}: a guest sees a table, signs in to have his say, and plays films in a list`, async () => {
  const serve = (path: string, body: object) =>
    backends.steer('POST', 'content', { service: 'VX_NEWSFEED_API', path, body });
  await startApp();
  await dispatch({ type: 'SIGN_OUT' });
  const blocks = [{ blockType: 'table', htmlString: '<table></table>' }];
  serve('articles/64001', { articleId: 64001, title: '步道', blocks });
  await openLink('zabro://article?id=64001');
  await waitFor(() => getView('RNCWebView'));
  await fireNativeEvent('RNCWebView', 'message', { data: '400', url: 'http://com.vornix.news' });

  const signIn = async () => {
    await waitFor(() => expect(inspectScreen().text).toContain('登录 Vornix'));
    await dispatch(signInAction());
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

  const film = (type: string, duration: number) => {
    const video = { type, videoId: 'tower', duration };
    const data = { articleId: duration, title: type, displayMode: 'big_image', video };
    return { type: 1, data };
  };
  serve('feed/zone/64', { items: [film('self_host_video', 15), film('youtube', 16)] });
  const params = { categoryId: '64', name: '旅行' };
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'ActivityScreen', params });
  await tap('00:16');
  await tap('00:15');
});

test(`${os}: who signs in sees that he has to wait, and what he is told`, async () => {
  await startApp();
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Auth' });
  await typeOnPage();
  await dispatch({ type: 'Navigation/BACK' });

  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Login' });
  await tap('电邮登入');
  // The phone proposes an address with a space behind it.
  await typeText('bindEmail-input-passwordInput', 'haifeng@vornix.example ');
  const { nativeForegroundAndroid } = getView('bindEmail-usePasswordLogin-touch').props;
  expect(nativeForegroundAndroid?.type).toBe(os === 'android' ? 'RippleAndroid' : undefined);
  await tap('以密码登入');
  await waitForText('重设密码');
  for (const _ of ['password', 'address']) await dispatch({ type: 'Navigation/BACK' });
  // Android has a window that lies over everything. An iPhone shows nothing over the sheet but what stands on it.
  const seeInFront = (what: string, count = 1) =>
    waitFor(() => {
      const seen = getView('Modal').queryAll(
        ({ type, children }) => type === what || children[0] === what,
      );
      expect(seen.length).toBe(count);
    });
  const cover = (isActivityIndicatorShown: boolean) =>
    dispatch({ type: 'SET_IS_ACTIVITY_INDICATOR_SHOWN', isActivityIndicatorShown });
  await cover(true);
  await seeInFront('ActivityIndicator');
  await cover(false);

  const message = '两个账户已合并';
  await dispatch({ type: 'OPEN_POP_UP_ALERT', props: { message } });
  if (os === 'ios') {
    await seeInFront(message);
    await dispatch({ type: 'CLOSE_POP_UP_ALERT' });
    await seeInFront(message, 0);
    await dispatch({ type: 'Navigation/BACK' });
    await dispatch({ type: 'OPEN_POP_UP_ALERT', props: { message } });
  }
  await waitForText(message);
});
