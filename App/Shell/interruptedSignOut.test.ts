/*
 * Simulates the OS killing the app during a sign-out, once for each write to the storage. A first
 * app signs a member in, fills several stores with the user's data and signs out, while
 * `recordWrites` keeps a copy of the storage per write. Each copy is then put back, and a fresh
 * app starts from it. If that app comes up as a guest, `findUserData` must find nothing.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { AuthActions, getSignInState, SessionActions } from '@/Account';
import { account } from '@/Account/feature';
import { Tracker } from '@/Analytics/Tracker';
import { createFakeServer, createJwt, oneHourFromNow } from '@/Backend/createFakeServer';
import { TokenActions } from '@/Backend/TokenRedux';
import { BookmarkActions } from '@/Bookmarks/BookmarkRedux';
import { DraftActions } from '@/Comments/DraftRedux';
import { comments } from '@/Comments/feature';
import { transfer } from '@/Membership/Transfer/feature';
import { PointHistoryStore } from '@/Membership/Transfer/PointHistoryStore';
import { decryptText } from '@/Platform/Storage/encryption';
import { storage } from '@/Platform/Storage/storage';
import { StartupActions } from '@/Store/StartupRedux';
import { takeLatest } from '@/Store/sagas';
import { pickSlices, startApp } from '@/Store/startApp';
import { features } from './features';
import { startUp } from './startUp';

// Android also stores the account ID for native code.
jest.mock('@/Platform/os', () => ({ os: 'android', osVersion: '36' }));

const featuresWithSagas = [account, comments, transfer];
const start = () =>
  startApp(
    ...featuresWithSagas,
    pickSlices(...features.filter((feature) => !featuresWithSagas.includes(feature))),
    { sagas: [takeLatest(StartupActions.startup, startUp)] },
  );

type Entries = readonly (readonly [key: string, text: string])[];

const readStorage = async (): Promise<Entries> =>
  (await AsyncStorage.multiGet(await AsyncStorage.getAllKeys())).map(([key, text]) => [
    key,
    text ?? '',
  ]);

/** The account ID, token, comment and bookmark of the user. */
const USER = 'haifeng';
const AMOUNT = '4321';

/** Returns the keys of all stored entries that contain data of the user. */
async function findUserData(): Promise<string[]> {
  const found = (await readStorage()).map(async ([key, text]) => {
    // Searches the raw text together with its decrypted form, so a match counts whether or not the
    // entry is encrypted.
    const content = text + (await decryptText(text));
    // The amount must stand in quotation marks, because its bare digits can occur inside a longer
    // number: 1743210 contains 4321.
    return content.includes(USER) || content.includes(`"${AMOUNT}"`) ? [key] : [];
  });
  return (await Promise.all(found)).flat();
}

/** Returns the content of the storage after each single write. */
async function recordWrites(run: () => Promise<void>): Promise<Entries[]> {
  // Starts from what is already stored, so that each snapshot is a complete storage and not just
  // the changes of the sign-out.
  const current = new Map(await readStorage());
  const snapshots: Entries[] = [];
  // Taken before the spies replace them. Otherwise, the mocks would call themselves.
  const { set, remove } = storage;
  const spies = [
    jest.spyOn(storage, 'set').mockImplementation((key, text) => {
      // `Map.set` returns the map, and spreading it makes a copy that later writes can't change.
      snapshots.push([...current.set(key, text)]);
      return set(key, text);
    }),
    jest.spyOn(storage, 'remove').mockImplementation((key) => {
      current.delete(key);
      snapshots.push([...current]);
      return remove(key);
    }),
  ];
  await run();
  for (const spy of spies) spy.mockRestore();
  return snapshots;
}

const ssoSignIn = [
  AuthActions.authLogIn({ authorization: createJwt({ uId: USER }) }),
  DraftActions.draftChanged(`${USER}/1`, { text: USER }),
];

test.each([
  ['with single sign-on', ssoSignIn, ['member', 'ssoOnly', 'guest']],
  ['without single sign-on', [], ['member', 'guest']],
])(
  'if the OS kills the app while a member %s signs out, the next start deletes the remaining data',
  async (_, signIn, expectedStates) => {
    jest.spyOn(Tracker, 'init').mockReturnValue(true);
    createFakeServer(() => ({ status: 404 }));
    await AsyncStorage.clear();
    const { run } = await start();
    await run(
      ...signIn,
      SessionActions.loginSuccess({
        user_jwt: createJwt({ exp: oneHourFromNow }),
        account_id: USER,
      }),
      TokenActions.generateTokensSuccess({ ticketing: { token: USER } }),
      BookmarkActions.addBookmarkArticles([{ articleId: USER, articleUrl: '/' }]),
    );
    PointHistoryStore.savePointHistory('collect', AMOUNT);
    await PointHistoryStore.loadPointHistory('collect');
    const snapshots = await recordWrites(() => run(AuthActions.signOut()));

    const states = new Set<string>();
    for (const entries of snapshots) {
      await AsyncStorage.clear();
      await AsyncStorage.multiSet(entries.map(([key, text]) => [key, text]));
      const next = await start();
      await next.run();
      const state = getSignInState(next.getState());
      states.add(state);
      // A start that still finds a session may keep the data, so the search is limited to guests.
      // It runs after `next.run()`, which gives the startup sagas the chance to delete what was
      // left.
      if (state === 'guest') expect(await findUserData()).toEqual([]);
    }
    // A set keeps the order of insertion, so this checks the order of the stages too. It also
    // proves that some snapshots led to a guest, without which the search above would never run.
    expect([...states]).toEqual(expectedStates);
  },
);
