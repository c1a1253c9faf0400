import { storage } from '@/Platform/storage';
import type { PluggedSlice } from '@/Store/slice';
import { startApp } from '@/Store/startApp';
import { GetCards } from '../../kovaline/src/cards/GetCardsRedux';
import { HomePageEntrance } from '../../kovaline/src/entrances/HomePageEntranceRedux';
import { features } from './features';

const slices = [
  ...features.flatMap((feature): readonly PluggedSlice[] => feature.slices ?? []),
  GetCards,
  HomePageEntrance,
];

const record = (name: string, of: object) => ({ '@': 'Record', name, of });
const channel = { id: 1, actionLink: '1', desc: 'D', children: [], name: '中国', actionType: 'C' };
const link = { title: '天气', url: 'https://a' };
const entrance = { id: 1, ...link, description: '', image: '', isPopUp: false, isPinned: true };
const offered = { reactionId: 'wow', imgBeforeReactionUrl: 'a', imgAfterReactionUrls: 'b' };
const rules = { mode: 'single', isRevocable: true, upperLimitPerReaction: 1 };
const bookmark = { id: '7', articleUrl: 'https://a', isSelectedForRemove: false };

/** Lists as the app stores them in the clear. The tests of the encrypted slices damage theirs. */
const kept: Record<string, object> = {
  homeMenu: record('HomeMenuRecord', { menuItems: [channel], previousMenuItems: [channel] }),
  serviceMenu: record('ServiceMenuRecord', { menuItems: [link], availableItems: [link] }),
  hotTags: record('HotTagsStateRecord', { tags: ['海岸'], hotIndex: 0 }),
  report: record('ReportStateRecord', { reportCommentTypes: [{ id: '1', title: '垃圾广告' }] }),
  reactions: record('ReactionsStateRecord', {
    myReactions: { 'article/7': [{ reactionId: 'wow', count: 1 }] },
    configs: { pgc: { ...rules, allowedReactions: [offered] } },
  }),
  bookmark: {
    articles: [bookmark],
    unsent: [{ type: 'ADD', bookmarkParams: [{ articleId: '7', articleUrl: 'https://a' }] }],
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

async function start(stored: Record<string, object>) {
  await storage.set('reducerVersion', '20200');
  await storage.remove(...Object.keys(kept).map((key) => `slice:${key}`));
  for (const [key, content] of Object.entries(stored)) {
    await storage.set(`slice:${key}`, JSON.stringify(content));
  }
  const { getState } = await startApp({ slices });
  return Object.entries(JSON.parse(JSON.stringify(getState()))).filter(([key]) => key in kept);
}

test('what earlier versions have stored comes back', async () => {
  const contents = Object.entries(kept).map(([key, content]) => [
    key,
    'of' in content ? content.of : content,
  ]);
  expect(Object.fromEntries(await start(kept))).toMatchObject(Object.fromEntries(contents));
});

type Kinds = Map<string, Set<string>>;

/** Of which kinds the values are, by their places. */
function addKinds(kinds: Kinds, place: string, value: unknown): Kinds {
  const kind = value === null ? 'null' : Array.isArray(value) ? 'list' : typeof value;
  kinds.set(place, (kinds.get(place) ?? new Set()).add(kind));
  if (typeof value === 'object' && value !== null) {
    for (const [name, inner] of Object.entries(value)) {
      addKinds(kinds, `${place}.${Array.isArray(value) ? '*' : name}`, inner);
    }
  }
  return kinds;
}

/** The content with one value replaced, once for every value in it. */
function damaged(content: object, by: unknown): object[] {
  return Object.entries(content).flatMap(([name, value]) => {
    const put = (other: unknown) =>
      Array.isArray(content) ? content.with(Number(name), other) : { ...content, [name]: other };
    const inner = typeof value === 'object' && value !== null ? damaged(value, by) : [];
    return [put(by), ...inner.map(put)];
  });
}

test.each([
  ['null', null],
  ['a number', 7],
  ['a text', 'x'],
  ['a flag', true],
  ['a list', []],
  ['an object', {}],
])('whatever has become %s on the device, the app starts with what it can draw', async (_, by) => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const sound: Kinds = new Map();
  for (const state of [await start({}), await start(kept)]) {
    for (const [key, value] of state) addKinds(sound, key, value);
  }
  const damages = Object.entries(kept).map(
    ([key, content]) => [key, damaged(content, by)] as const,
  );
  const starts = Math.max(...damages.map(([, { length }]) => length));
  const faults = new Set<string>();
  for (let at = 0; at < starts; at++) {
    const stored = damages.map(([key, all]) => [key, all[at] ?? kept[key]]);
    for (const [key, value] of await start(Object.fromEntries(stored))) {
      for (const [place, kinds] of addKinds(new Map(), key, value)) {
        for (const kind of kinds) {
          if (!sound.get(place)?.has(kind)) faults.add(`${place} is ${kind}`);
        }
      }
    }
  }
  expect([...faults]).toEqual([]);
});
