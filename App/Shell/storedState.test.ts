/*
 * Checks that content in storage turns into valid state when the app starts. The tests that need a
 * running app go through `start`, which fills the storage, starts the app and returns its state as
 * plain JSON. One test compares that state with a handwritten expectation, and another keeps the
 * examples and the expectation in step with the persisted slices. The last one damages stored
 * values and compares the types in the resulting state with those from undamaged starts. The
 * starts share one storage, so they have to run one after another.
 */
import { BookmarkActions } from '@/Bookmarks/BookmarkRedux';
import { encryptText } from '@/Platform/Storage/encryption';
import { storage } from '@/Platform/Storage/storage';
import type { Slice } from '@/Store/slice';
import { startApp } from '@/Store/startApp';
import type { StoreState } from '@/Store/state';
import { GetCards } from '../../kovaline/src/cards/GetCardsRedux';
import { HomePageEntrance } from '../../kovaline/src/entrances/HomePageEntranceRedux';
import type { WidgetState } from '../../kovaline/src/WidgetStore';
import { features } from './features';
import examples from './storedState.json';

const slices = [
  ...features.flatMap((feature): readonly Slice[] => feature.slices ?? []),
  GetCards,
  HomePageEntrance,
];

/** The slices that the tests also load with damaged data. */
const listSlices: Record<string, object> = examples.listSlices;
const storedSlices = { ...listSlices, ...examples.otherSlices };

/**
 * A slice that returns an empty array disappears in `flatMap`, so only the keys of slices marked
 * `secret` remain. `start` encrypts the content of these.
 */
const encryptedKeys = slices.flatMap(({ key, stored }) => (stored?.secret ? key : []));

async function start(stored: Record<string, object>): Promise<Record<string, unknown>> {
  // The same value as `reducerVersion` in `appPersistConfig` of `createAppStore`; the prefix
  // `slice:` below also matches that configuration.
  await storage.set('reducerVersion', '20200');
  // Clears what an earlier start has left behind. Otherwise a key that is missing from `stored`
  // would still have old content.
  for (const { key } of slices) await storage.remove(`slice:${key}`);
  for (const [key, content] of Object.entries(stored)) {
    const text = JSON.stringify(content);
    await storage.set(`slice:${key}`, encryptedKeys.includes(key) ? await encryptText(text) : text);
  }
  const { getState } = await startApp({ slices });
  // The round trip through JSON turns Immutable collections into plain objects and lists by their
  // `toJSON`, and drops fields that are undefined.
  return JSON.parse(JSON.stringify(getState()));
}

/** The type of a state after `JSON.stringify`. The fields of records are optional. */
type Json<Value> = Value extends { toJSON(): infer Content }
  ? Partial<Json<Content>>
  : Value extends object
    ? { readonly [Name in keyof Value]: Json<Value[Name]> }
    : Value;

const channel = {
  id: 1,
  actionLink: '1',
  desc: 'D',
  children: [],
  name: '中国',
  actionType: 'C',
};
const entrance = {
  id: 1,
  title: '天气',
  url: 'https://a',
  description: '',
  image: '',
  isPopUp: false,
  isPinned: true,
  order: 1,
};
const service = { title: '天气', url: 'https://a' };
const bookmark = { articleId: '7', articleUrl: 'https://a' };

/**
 * The state that the app restores from `storedState.json`. If you rename a field or change its type, update it here and
 * convert the stored data in `stored.read`.
 */
const restored: Partial<Json<StoreState & WidgetState>> = {
  homeMenu: { menuItems: [channel], previousMenuItems: [channel] },
  hotTags: { tags: ['海岸'], hotIndex: 0 },
  report: { reportCommentTypes: [{ id: '1', title: '垃圾广告' }] },
  bookmark: {
    articles: [{ id: '7', articleUrl: 'https://a', isSelectedForRemove: false }],
    unsent: [
      // The app dispatches these actions after a restart, so their types must still exist.
      { type: BookmarkActions.addBookmarkArticles.type, bookmarkParams: [bookmark] },
      { type: BookmarkActions.removeBookmarkArticles.type, bookmarkParams: [bookmark] },
      { type: BookmarkActions.removeAllBookmarkArticles.type, bookmarkParams: [bookmark] },
    ],
    isSync: true,
    fetching: false,
    isDeletionUncertain: false,
  },
  searchHistory: { searchTerms: ['火车'] },
  homePageEntrance: { serviceEntrances: [entrance], promotionEntrances: [entrance] },
  widgets: {
    cards: {
      serviceName: '天气',
      destinations: [expect.objectContaining({ id: 1 }), expect.objectContaining({ id: 'a' })],
    },
  },
  serviceMenu: { menuItems: [service], availableItems: [service] },
  reactions: {
    myReactions: { 'article/7': [{ reactionId: 'wow', count: 1 }] },
    configs: {
      pgc: {
        mode: 'single',
        isRevocable: true,
        upperLimitPerReaction: 1,
        allowedReactions: [
          { reactionId: 'wow', imgBeforeReactionUrl: 'a', imgAfterReactionUrls: 'b' },
        ],
      },
    },
  },
  auth: { authorization: 'a', refreshToken: 'b', accountId: '7' },
  session: {
    accessToken: 'a',
    userTokenExpirationTs: 1,
    lastLoginMedium: 'email',
    ssoAccountId: '7',
    profile: { accountId: '75001', name: '阿莲', userJwt: 'b' },
  },
  drafts: {
    '7/64001': { text: '好' },
    '7/64002': { text: '半句', replyTo: { articleId: '64002', id: '1', username: '海风' } },
  },
  tokens: { tokens: { comment: { token: 'a' } } },
  app: { bucketId: '00007', isAppFirstStart: false, shownIntro: [1] },
  remoteConfig: {
    installation: { id: '1', refreshToken: 'a', token: 'b', tokenExpiresAt: 1 },
  },
  userSetting: {
    isPushEnabled: false,
    fontScale: 3,
    isReceiveSalesOffers: false,
    doNotDisturbPeriod: { isEnabled: true, from: { hours: 10, timePeriod: 'pm' }, to: null },
    ugcSort: 'hot',
    isDarkMode: true,
  },
  language: { setting: 'zh-Hant-TW' },
  videoSetting: { enableAutoPlay: true, enableCellular: true },
  permission: { latestRequestRecords: { location: { a: 1 } } },
  geolocation: { requestRecords: { 'https://a': 1 } },
  review: { totalOpenAppDays: 3 },
  myMembershipPoint: { pointUpdated: true },
  commonList: {
    recommend: {
      listItemInfos: [
        { type: 'article', id: '7', data: expect.objectContaining({ articleId: '7' }) },
      ],
    },
  },
};

test('data stored by earlier versions is restored', async () => {
  // `toMatchObject` ignores object fields that `restored` leaves out, but a list must have exactly
  // the expected number of items.
  expect(await start(storedSlices)).toMatchObject(restored);
});

// Fails if a slice becomes persisted without an entry in both `storedState.json` and `restored`,
// or if an entry remains after its slice is gone. Both sides are sorted because `toEqual` compares
// lists in order.
test('there is an example of each persisted slice', () => {
  const keys = slices.flatMap((slice) => (slice.stored ? slice.key : [])).sort();
  expect(Object.keys(storedSlices).sort()).toEqual(keys);
  expect(Object.keys(restored).sort()).toEqual(keys);
});

/**
 * Maps a path to the type names found there. Items of a list share the step `*`, so `{ tags:
 * ['海岸'], hotIndex: 0 }` under `hotTags` gives `hotTags: object`, `hotTags.tags: list`,
 * `hotTags.tags.*: string` and `hotTags.hotIndex: number`.
 */
type TypesByPath = Map<string, Set<string>>;

/** Collects the types of all values, by their path. */
function collectTypes(types: TypesByPath, path: string, value: unknown): TypesByPath {
  // `typeof` returns 'object' for null and for lists too, so both are told apart first.
  const type = value === null ? 'null' : Array.isArray(value) ? 'list' : typeof value;
  // Adds to the map that was passed in, so several calls with one map merge their types.
  types.set(path, (types.get(path) ?? new Set()).add(type));
  if (typeof value === 'object' && value !== null) {
    for (const [name, inner] of Object.entries(value)) {
      collectTypes(types, `${path}.${Array.isArray(value) ? '*' : name}`, inner);
    }
  }
  return types;
}

/** Returns damaged copies of the content. In each copy, a different value is replaced. */
function createDamagedCopies(content: object, replacement: unknown): object[] {
  // Replaces values at every depth, but never the content as a whole. With null as the
  // replacement, `{ a: [1] }` gives two copies: `{ a: null }` and `{ a: [null] }`.
  return Object.entries(content).flatMap(([name, value]) => {
    // Builds a new container around the changed value and leaves the original as it is, so the
    // copies don't affect each other. `Object.entries` names list items by text, hence
    // `Number(name)`.
    const put = (other: unknown) =>
      Array.isArray(content) ? content.with(Number(name), other) : { ...content, [name]: other };
    const inner =
      typeof value === 'object' && value !== null ? createDamagedCopies(value, replacement) : [];
    return [put(replacement), ...inner.map(put)];
  });
}

test.each([
  ['null', null],
  ['a number', 7],
  ['a string', 'x'],
  ['a boolean', true],
  ['an array', []],
  ['an object', {}],
])(
  'if any stored value has turned into %s, the app starts with valid state',
  async (_, replacement) => {
    jest.spyOn(console, 'warn').mockImplementation(() => {});
    const validTypes: TypesByPath = new Map();
    // The empty start contributes the types of initial values, and the intact examples those of
    // filled ones. A type is valid at a path if either start has it there.
    for (const state of [await start({}), await start(listSlices)]) {
      for (const key of Object.keys(listSlices)) collectTypes(validTypes, key, state[key]);
    }
    const damagedSlices = Object.entries(listSlices).map(
      ([key, content]) => [key, createDamagedCopies(content, replacement)] as const,
    );
    // Each start damages one value in each slice at once, so the longest list of copies sets the
    // number of starts. Slices with 3, 5 and 2 copies need 5 starts, not 10.
    const starts = Math.max(...damagedSlices.map(([, { length }]) => length));
    const faults = new Set<string>();
    for (let at = 0; at < starts; at++) {
      // A slice that has run out of damaged copies is stored intact.
      const stored = damagedSlices.map(([key, all]) => [key, all[at] ?? listSlices[key]]);
      const state = await start(Object.fromEntries(stored));
      for (const key of Object.keys(listSlices)) {
        for (const [path, types] of collectTypes(new Map(), key, state[key])) {
          for (const type of types) {
            // A path that neither valid start contains also counts as a fault. A path that is
            // missing from this state goes unnoticed.
            if (!validTypes.get(path)?.has(type)) faults.add(`${path} is ${type}`);
          }
        }
      }
    }
    // Faults are collected and compared at the end, so that one failure lists them all, without
    // repeats.
    expect([...faults]).toEqual([]);
  },
);
