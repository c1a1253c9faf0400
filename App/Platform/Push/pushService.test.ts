jest.mock('../os', () => ({ os: 'android' }));
jest.mock('../buildSettings', () => ({ buildSettings: { ONESIGNAL_APP_ID: 'an app' } }));
jest.mock('../Permissions/systemPromptQueue', () => ({
  askInTurn: (ask: () => Promise<void>) => ask(),
}));
const mockKept = new Map<string, string>();
jest.mock('../Storage/storage', () => ({
  storage: {
    get: async (key: string) => mockKept.get(key),
    set: async (key: string, value: string) => void mockKept.set(key, value),
  },
}));
const mockAsk = jest.fn();
jest.mock('react-native-onesignal', () => ({
  OneSignal: {
    initialize: () => {},
    Notifications: { addEventListener: () => {}, requestPermission: () => mockAsk() },
  },
}));

/** How often the app has asked by the end of this start. */
async function start(answer: Promise<boolean>) {
  mockAsk.mockReturnValue(answer);
  jest.isolateModules(() => {
    jest.requireActual<typeof import('./pushService')>('./pushService').pushService();
  });
  await new Promise((resolve) => setImmediate(resolve));
  return mockAsk.mock.calls.length;
}

test('an Android phone is asked for pushes at each start until the reader has refused them', async () => {
  expect(await start(new Promise(() => {}))).toBe(1);
  expect(await start(Promise.resolve(true))).toBe(2);
  expect(await start(Promise.resolve(false))).toBe(3);
  expect(await start(Promise.resolve(false))).toBe(3);
  mockKept.clear();
  expect(await start(Promise.resolve(true))).toBe(4);
});
