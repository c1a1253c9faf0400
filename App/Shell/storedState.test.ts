import { BookmarkActions } from '@/Bookmarks/BookmarkRedux';
import { encryptText } from '@/Platform/Storage/encryption';
import { storage } from '@/Platform/Storage/storage';
import type { Slice } from '@/Store/slice';
import { startApp } from '@/Store/startApp';
import { GetCards } from '../../kovaline/src/cards/GetCardsRedux';
import { HomePageEntrance } from '../../kovaline/src/entrances/HomePageEntranceRedux';
import { features } from './features';

const slices = [
  ...features.flatMap((feature): readonly Slice[] => feature.slices ?? []),
  GetCards,
  HomePageEntrance,
];

const record = (name: string, of: object) => ({ '@': 'Record', name, of });
const channel = { id: 1, actionLink: '1', desc: 'D', children: [], name: '中国', actionType: 'C' };
const link = { title: '天气', url: 'https://a' };
const entrance = { id: 1, ...link, description: '', image: '', isPopUp: false, isPinned: true };
const reaction = { reactionId: 'wow', imgBeforeReactionUrl: 'a', imgAfterReactionUrls: 'b' };
const reactionRules = { mode: 'single', isRevocable: true, upperLimitPerReaction: 1 };
const news = { type: 'article', id: '7', data: { articleId: '7' } };
const bookmark = { id: '7', articleUrl: 'https://a', isSelectedForRemove: false };

const bookmarkParams = [{ articleId: '7', articleUrl: 'https://a' }];
/** The action types of unsent bookmark changes. The app stores these actions and dispatches them after a restart. */
const bookmarkActionTypes = [
  'ADD_BOOKMARK_ARTICLES',
  'REMOVE_BOOKMARK_ARTICLES',
  'REMOVE_ALL_BOOKMARK_ARTICLES',
];

/** Unencrypted slices with lists, which the tests load with damaged data. Encrypted slices have their own tests. */
const listSlices: Record<string, object> = {
  homeMenu: record('HomeMenuRecord', { menuItems: [channel], previousMenuItems: [channel] }),
  serviceMenu: record('ServiceMenuRecord', { menuItems: [link], availableItems: [link] }),
  hotTags: record('HotTagsStateRecord', { tags: ['海岸'], hotIndex: 0 }),
  report: record('ReportStateRecord', { reportCommentTypes: [{ id: '1', title: '垃圾广告' }] }),
  reactions: record('ReactionsStateRecord', {
    myReactions: { 'article/7': [{ reactionId: 'wow', count: 1 }] },
    configs: { pgc: { ...reactionRules, allowedReactions: [reaction] } },
  }),
  bookmark: {
    articles: [bookmark],
    unsent: bookmarkActionTypes.map((type) => ({ type, bookmarkParams })),
    isSync: true,
    fetching: false,
  },
  searchHistory: { searchTerms: ['火车'] },
  homePageEntrance: record('HomePageEntranceRecord', {
    serviceEntrances: [{ ...entrance, order: 1 }],
    promotionEntrances: [{ ...entrance, order: 1 }],
  }),
  widgets: record('GetCardStateRecord', {
    cards: { serviceName: '天气', destinations: [{ id: 1 }, { id: 'a' }] },
  }),
};

/** The stored slices that are not in `listSlices`, with the fields whose loss a user would notice. */
const otherSlices: Record<string, object> = {
  auth: record('AuthRecord', { authorization: 'a', refreshToken: 'b', accountId: '7' }),
  session: record('SessionStateRecord', {
    accessToken: 'a',
    userTokenExpirationTs: 1,
    lastLoginMedium: 'email',
    ssoAccountId: '7',
    profile: record('ProfileRecord', { accountId: '75001', name: '阿莲', userJwt: 'b' }),
  }),
  pendingSignOut: { sso: '7', member: null },
  drafts: {
    entries: [
      { owner: '7', fieldId: '64001', draft: { type: 'comment', text: '好' }, sentAfter: 1 },
      { owner: '7', fieldId: '64002', draft: { type: 'comment', text: '半句' } },
    ],
  },
  tokens: record('TokensRecord', { tokens: { comment: { token: 'a' } } }),
  app: record('AppStateRecord', { bucketId: '00007', isAppFirstStart: false, shownIntro: [1] }),
  remoteConfig: record('RemoteConfigRecord', {
    installation: { id: '1', refreshToken: 'a', token: 'b', tokenExpiresAt: 1 },
  }),
  userSetting: record('UserSettingRecord', {
    isPushEnabled: false,
    fontScale: 3,
    isReceiveSalesOffers: false,
    doNotDisturbPeriod: { isEnabled: true, from: { hours: 10, timePeriod: 'pm' }, to: null },
    ugcSort: 'hot',
    isDarkMode: true,
  }),
  language: record('LanguageRecord', { setting: 'zh-Hant' }),
  videoSetting: record('VideoSettingRecord', { enableAutoPlay: true, enableCellular: true }),
  permission: record('PermissionStateRecord', { latestRequestRecords: { location: { a: 1 } } }),
  geolocation: record('GeolocationStateRecord', { requestRecords: { 'https://a': 1 } }),
  review: record('ReviewStateRecord', { totalOpenAppDays: 3 }),
  myMembershipPoint: record('MyMembershipPointRecord', { pointUpdated: true }),
  commonList: {
    '@': 'Map',
    of: [['recommend', record('CommonListRecord', { listItemInfos: [news] })]],
  },
};

const encryptedKeys = slices.flatMap(({ key, stored }) => (stored?.secret ? key : []));

async function start(stored: Record<string, object>): Promise<Record<string, unknown>> {
  await storage.set('reducerVersion', '20200');
  await storage.remove(...slices.map(({ key }) => `slice:${key}`));
  for (const [key, content] of Object.entries(stored)) {
    const text = JSON.stringify(content);
    await storage.set(`slice:${key}`, encryptedKeys.includes(key) ? await encryptText(text) : text);
  }
  const { getState } = await startApp({ slices });
  return JSON.parse(JSON.stringify(getState()));
}

/** A reviver for `JSON.parse`: turns `{"@": type, "of": content}` into plain data. */
const reviveAsPlainData = (_: string, value: { '@'?: string; of?: never } | null) =>
  value?.['@'] === 'Map' ? Object.fromEntries(value.of ?? []) : (value?.of ?? value);

test('data stored by earlier versions is restored under the same names', async () => {
  const stored = { ...listSlices, ...otherSlices };
  const contents = JSON.parse(JSON.stringify(stored), reviveAsPlainData);
  expect(await start(stored)).toMatchObject(contents);
  const types = Object.values(BookmarkActions).map(({ type }) => type);
  expect(types).toEqual(expect.arrayContaining(bookmarkActionTypes));
  // If this fails, add the new stored slice to the tables above, so that the tests cover the slice.
  const keys = slices.flatMap((slice) => (slice.stored ? slice.key : []));
  expect(Object.keys(stored).sort()).toEqual(keys.sort());
});

type TypesByPath = Map<string, Set<string>>;

/** Collects the types of all values, by their path. */
function collectTypes(types: TypesByPath, path: string, value: unknown): TypesByPath {
  const type = value === null ? 'null' : Array.isArray(value) ? 'list' : typeof value;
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
  return Object.entries(content).flatMap(([name, value]) => {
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
    for (const state of [await start({}), await start(listSlices)]) {
      for (const key of Object.keys(listSlices)) collectTypes(validTypes, key, state[key]);
    }
    const damagedSlices = Object.entries(listSlices).map(
      ([key, content]) => [key, createDamagedCopies(content, replacement)] as const,
    );
    const starts = Math.max(...damagedSlices.map(([, { length }]) => length));
    const faults = new Set<string>();
    for (let at = 0; at < starts; at++) {
      const stored = damagedSlices.map(([key, all]) => [key, all[at] ?? listSlices[key]]);
      const state = await start(Object.fromEntries(stored));
      for (const key of Object.keys(listSlices)) {
        for (const [path, types] of collectTypes(new Map(), key, state[key])) {
          for (const type of types) {
            if (!validTypes.get(path)?.has(type)) faults.add(`${path} is ${type}`);
          }
        }
      }
    }
    expect([...faults]).toEqual([]);
  },
);
