// Counts the permission requests over several simulated launches on Android. Each launch loads a
// fresh `pushService`, whose `isStarted` is false again, while `mockStorage` outlives the launches
// like a phone's storage. The calls add up, so the expected numbers are totals.
jest.mock('../os', () => ({ os: 'android' }));
jest.mock('../buildSettings', () => ({ buildSettings: { ONESIGNAL_APP_ID: 'an app' } }));
jest.mock('../Permissions/systemPromptQueue', () => ({
  queueSystemPrompt: (showPrompt: () => Promise<void>) => showPrompt(),
}));
const mockStorage = new Map<string, string>();
jest.mock('../Storage/storage', () => ({
  storage: {
    get: async (key: string) => mockStorage.get(key),
    set: async (key: string, value: string) => void mockStorage.set(key, value),
  },
}));
const mockRequestPermission = jest.fn();
jest.mock('react-native-onesignal', () => ({
  OneSignal: {
    initialize: () => {},
    Notifications: { addEventListener: () => {}, requestPermission: () => mockRequestPermission() },
  },
}));

/** Simulates an app launch. Returns how often the app has requested the push permission so far. */
async function launch(response: Promise<boolean>) {
  mockRequestPermission.mockReturnValue(response);
  jest.isolateModules(() => {
    jest.requireActual<typeof import('./pushService')>('./pushService').getPushService();
  });
  // Lets the storage read, the request and the saving of a denial finish first.
  await new Promise((resolve) => setImmediate(resolve));
  return mockRequestPermission.mock.calls.length;
}

test('Android requests the push permission at each launch until the user has denied it', async () => {
  // A prompt without an answer stores nothing, so the next launch asks again.
  expect(await launch(new Promise(() => {}))).toBe(1);
  expect(await launch(Promise.resolve(true))).toBe(2);
  expect(await launch(Promise.resolve(false))).toBe(3);
  // The denial stored by the previous launch prevents a request, so the total stays at 3.
  expect(await launch(Promise.resolve(false))).toBe(3);
  mockStorage.clear();
  expect(await launch(Promise.resolve(true))).toBe(4);
});
