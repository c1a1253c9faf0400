/*
 * Sends simulated OneSignal clicks through `onPushOpened` and checks the resulting `OpenedPush`.
 * The mock stores one listener per event name, which `tap` and `show` then call. A single
 * subscription, made when the tests load, fills `opened`, and `afterEach` empties it again.
 */
import { AppState } from 'react-native';
import { type OpenedPush, onPushOpened } from './push';

jest.unmock('./push');
jest.mock('../buildSettings', () => ({ buildSettings: { ONESIGNAL_APP_ID: 'an app' } }));

const mockListeners: Record<string, (event: object) => void> = {};
jest.mock('react-native-onesignal', () => ({
  OneSignal: {
    initialize: jest.fn(),
    Notifications: {
      // Must exist because the first `getPushService` call also asks for the permission.
      requestPermission: async () => true,
      addEventListener: (name: string, listener: () => void) => {
        mockListeners[name] = listener;
      },
    },
  },
}));

const opened: OpenedPush[] = [];
onPushOpened((push) => opened.push(push));
afterEach(() => opened.splice(0));

const tap = (notification: object) => mockListeners.click?.({ notification, result: {} });

test('a tapped notification contains its text, links and push ID', () => {
  tap({
    notificationId: 'a',
    body: '台风登陆',
    additionalData: { url: 'zabro://a/1', push_id: 7 },
  });
  // The sender's number 7 becomes the string "7", and the missing launch URL stays undefined.
  expect(opened).toEqual([
    {
      notification: {
        isAppInFocus: false,
        payload: {
          body: '台风登陆',
          launchURL: undefined,
          additionalData: { url: 'zabro://a/1', push_id: '7' },
        },
      },
    },
  ]);
});

test('isAppInFocus is only true if the notification was shown and tapped while the app was active', () => {
  const show = (notificationId: string) =>
    mockListeners.foregroundWillDisplay?.({ notification: { notificationId } });
  show('shown');
  AppState.currentState = 'active';
  tap({ notificationId: 'shown' });
  tap({ notificationId: 'from outside' });
  AppState.currentState = 'background';
  // The ID is still known from `show`, so here only the app state makes the result false.
  tap({ notificationId: 'shown' });
  expect(opened.map((push) => push.notification.isAppInFocus)).toEqual([true, false, false]);
});
