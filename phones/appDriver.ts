import { format } from 'node:util';
import type { ReactElement } from 'react';
import type { ViewStyle } from 'react-native';
import { getWebsitePage } from './mockedNetwork.ts';
import { emitEvent, expoModules, nativeModules, os, phone } from './mockedSystem.ts';
import { enableViewWarnings } from './viewWarnings.ts';

type Library = typeof import('@testing-library/react-native');
let library: Library;
let app: ReactElement;

/** All distinct warnings and errors that the app, its libraries and the mocked phone have logged. */
export const warnings = new Set<string>();

/** Starts the app with fresh modules and returns a function that closes its window. Stored data is kept. */
export async function startApp() {
  jest.resetModules();
  jest.useFakeTimers();
  for (const kind of ['warn', 'error'] as const) {
    jest.spyOn(console, kind).mockImplementation((...texts) => {
      const text = format(...texts);
      // Ignore React Navigation's warning about non-serializable params. It only matters if the navigation state is
      // stored.
      if (!text.startsWith('Non-serializable')) warnings.add(text);
    });
  }
  mockNativeModules();
  enableViewWarnings();
  library = jest.requireActual<Library>('@testing-library/react-native/pure');
  library.configure({ asyncUtilTimeout: 20_000 });

  const { AppRegistry } = jest.requireActual<typeof import('react-native')>('react-native');
  const { createElement } = jest.requireActual<typeof import('react')>('react');
  const register = jest.spyOn(AppRegistry, 'registerComponent');
  jest.requireActual('../index');
  const [, getComponent] = register.mock.lastCall ?? [];
  if (!getComponent) throw new Error('no root component is registered');
  app = createElement(getComponent());
  return await openAppWindow();
}

/** Opens a window without restarting the JavaScript, as Android does. Returns a function that closes the window. */
export async function openAppWindow(link: string | null = null) {
  phone.initialLink = link;
  const { unmount } = await library.render(app);
  return unmount;
}

function mockNativeModules() {
  // Jest's preset mocks these modules. Use the real ones.
  jest.dontMock('react-native/Libraries/AppState/AppState');
  jest.dontMock('react-native/Libraries/Linking/Linking');
  jest.doMock('expo-modules-core', () => jest.requireActual('expo-modules-core'));

  jest.doMock('react-native/Libraries/BatchedBridge/NativeModules', () => ({
    __esModule: true,
    default: {
      ...jest.requireActual('@react-native/jest-preset/jest/mocks/NativeModules').default,
      ...mapValues(nativeModules, withNoopFallback),
    },
  }));
  Object.assign(globalThis, {
    requestIdleCallback: (run: () => void) => setTimeout(run),
    // Expo's `fetch` can't read Node's `Request`, which axios would use. Define only what `instanceof Request` needs.
    Request: { [Symbol.hasInstance]: () => false },
  });
  const { expo } = globalThis;
  expo.modules = mapValues(expoModules, (functions) =>
    Object.assign(new expo.NativeModule(), functions),
  );
}

const mapValues = <From, To>(table: Record<string, From>, change: (value: From) => To) =>
  Object.fromEntries(Object.entries(table).map(([name, value]) => [name, change(value)]));

/** Adds a function that does nothing for every missing property. */
const withNoopFallback = (nativeModule: object) =>
  new Proxy(nativeModule, { get: (_, name) => Reflect.get(nativeModule, name) ?? (() => {}) });

/** Waits until a text is rendered, and returns its last occurrence. */
export const waitForText = (text: string | RegExp) =>
  library.waitFor(() => {
    const found = library.screen.queryAllByText(text).at(-1);
    if (found) return found;
    const seen = library.screen.queryAllByText(/./).map(({ children }) => children.join(''));
    throw new Error(`${text} is not among: ${seen.join(' | ')}`);
  });

export const waitUntilTextDisappears = (text: string) =>
  waitFor(() => expect(library.screen.queryByText(text)).toBeNull());

/** In milliseconds. */
export const advanceTime = (time: number) => library.act(() => jest.advanceTimersByTimeAsync(time));

export const getFocusedScreen = () =>
  library.screen.container.queryAll(({ type }) => /^RNS(Modal)?Screen$/.test(type)).at(-1);

/** Describes the focused screen. `text` includes text fields and web pages. */
export function describeFocusedScreen() {
  const { StyleSheet } = jest.requireActual<typeof import('react-native')>('react-native');
  const screen = getFocusedScreen();
  const views = screen?.queryAll(() => true) ?? [];
  return {
    text: views
      .flatMap(({ props, children }) => [
        props.value || props.placeholder,
        props.newSource?.uri && getWebsitePage(props.newSource.uri),
        ...children.filter((child) => typeof child === 'string'),
      ])
      .join(''),
    fontWeights: new Set(views.map(({ props }) => StyleSheet.flatten(props.style)?.fontWeight)),
    // On iOS, a prop of the screen hides the status bar.
    hasStatusBar: !(os === 'ios' ? screen?.props.statusBarHidden : phone.statusBar.isHidden),
    ...checkColorsMatchHeader(screen),
    isToastVisible: isToastVisible(screen),
    // From iOS 26 on, header buttons have a glass background by default.
    hasGlassHeaderButtons:
      os === 'ios' &&
      views.some(
        ({ props }) => /^(left|right)$/.test(props.type) && props.hidesSharedBackground !== true,
      ),
    // iOS: if several scroll views have `scrollsToTop`, a tap on the status bar scrolls none of them.
    hasConflictingScrollsToTop: views.some(
      ({ props }) => props.horizontal && props.scrollsToTop !== false,
    ),
  };
}

type NativeView = Library['screen']['container'];

const getStyle = ({ props }: NativeView) =>
  jest
    .requireActual<typeof import('react-native')>('react-native')
    .StyleSheet.flatten<ViewStyle>(props.style) ?? {};

/** Checks that the status bar and the background match the header, as some screens stay light in dark mode. */
function checkColorsMatchHeader(screen: NativeView | undefined) {
  const isLight = (color: unknown) => /^#[c-f]/i.test(String(color));
  const [header] = screen?.queryAll(({ type }) => type === 'RNSScreenStackHeaderConfig') ?? [];
  const [content] = screen?.queryAll(({ type }) => type === 'RNSScreenContentWrapper') ?? [];
  const isPageLight = header?.props.hidden === false && isLight(header.props.backgroundColor);
  return {
    isStatusBarReadable: isPageLight === (getStatusBarStyle(screen) === 'dark'),
    // A light header needs a light background. Otherwise, a black strip is visible at the bottom of the screen.
    hasMatchingBackground:
      isPageLight === (!!content && isLight(getStyle(content).backgroundColor)),
  };
}

/** Returns the status bar's style. On iOS, the screen or its nearest parent with `statusBarStyle` sets it. */
function getStatusBarStyle(screen: NativeView | null | undefined): string {
  if (os === 'android') return phone.statusBar.style.replace('-content', '');
  return screen ? (screen.props.statusBarStyle ?? getStatusBarStyle(screen.parent)) : 'light';
}

/** Returns whether toasts appear above the system's navigation bar, not behind it. */
function isToastVisible(screen: NativeView | undefined): boolean {
  const [toastContainer] =
    screen?.queryAll((view) => {
      const { height, bottom, overflow } = getStyle(view);
      return height === 42 && bottom === 0 && overflow === 'hidden';
    }) ?? [];
  for (
    let view = toastContainer;
    view && !view.type.startsWith('RNS');
    view = view.parent ?? undefined
  ) {
    const { marginBottom, paddingBottom } = getStyle(view);
    if (marginBottom || paddingBottom || view.parent?.children.at(-1) !== view) return true;
  }
  return !toastContainer;
}

export const waitFor = (check: () => void) => library.waitFor(check);

export const tap = async (text: string | RegExp) =>
  library.fireEvent.press(await waitForText(text));

/** Finds a native view by its test ID or a part of its type. */
export function getNativeView(name: string) {
  const [view] = library.screen.container.queryAll(
    ({ type, props }) => props.testID === name || type.includes(name),
  );
  if (!view) throw new Error(`no native view ${name}`);
  return view;
}

/** Fires an event on a native view. */
export const fireNativeEvent = (name: string, event: string, nativeEvent = {}) =>
  library.fireEvent(getNativeView(name), event, { nativeEvent });

/** Types a text into a text field. */
export const typeText = (name: string, text: string) =>
  library.fireEvent.changeText(getNativeView(name), text);

export const dispatch = (action: { type: string; [field: string]: unknown }) =>
  library.act(async () => {
    const { store } = jest.requireActual<typeof import('../App/Shell/store')>('../App/Shell/store');
    store.dispatch(action);
  });

export const emitSystemEvent = (event: string, payload: object) =>
  library.act(async () => void emitEvent(event, payload));

export const openLink = (url: string) => emitSystemEvent('url', { url });
export const tapPushNotification = (notification: object) =>
  emitSystemEvent('pushClicked', { notification, result: {} });
/** Waits for the system's permission prompt and accepts it. */
export async function acceptPermissionPrompt(permission: string) {
  await library.waitFor(() => expect(phone.permissionPrompt?.permission).toBe(permission));
  await library.act(async () => phone.permissionPrompt?.accept());
}
