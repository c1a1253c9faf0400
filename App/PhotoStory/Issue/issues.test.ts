/*
 * Tests issues at two levels. The first two tests start a store with the issue sagas and a fake
 * server, request issues, and read back the stored state and the article lists. The table test at
 * the end needs no store: it parses raw blocks and compares the keys of the created rows. All
 * tests that load something share one server, so they set its response before they call `start`.
 */
import { createFakeServer } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { getListFromState, type ListParams } from '@/Lists';
import { lists } from '@/Lists/feature';
import { pickSlices, startApp } from '@/Store/startApp';
import { photoStory } from '../feature';
import { parseIssueDetail } from './Issue';
import { IssueActions } from './IssueRedux';
import { issueSagas } from './IssueSagas';
import { createIssueTracking } from './IssueTracking';
import { createIssueRows } from './issueRows';

const image = { mediaId: 5, originalWidth: 30, originalHeight: 20 };
/**
 * The IDs count up from `first`: articles(200, 3) has the IDs 200, 201 and 202. The different
 * starting numbers show which block an article in a list came from.
 */
const articles = (first: number, count: number) =>
  Array.from({ length: count }, (_, index) => ({
    id: first + index,
    data: { articleId: first + index },
  }));
const related = (count: number) => ({ blockType: 'related', articles: articles(100, count) });
const video = { blockType: 'video', type: 'youtube', videoId: 'tide' };
/**
 * Only the block with the index 1 is longer than the five articles shown per block. The featured
 * block has three.
 */
const mixed = [
  { blockType: 'image', image },
  related(7),
  { blockType: 'featured', articles: articles(200, 3) },
  video,
];

const server = createFakeServer();

async function start(...issueIds: (string | number)[]) {
  const slices = pickSlices(backend, lists, photoStory);
  const { run, getState } = await startApp(slices, { sagas: issueSagas });
  // Passes the actions for all IDs to a single `run` call, so that a test can have several issues
  // loading together.
  const request = (...ids: (string | number)[]) => run(...ids.map(IssueActions.issueRequest));
  await request(...issueIds);
  return {
    request,
    stored: (id: string) => getState().issue.get(id),
    idsIn: (list: ListParams) =>
      getListFromState(getState(), list).listItemInfos.map(({ id }) => Number(id)),
  };
}

test('loading an issue fills the list of all its articles, and one list for each long block', async () => {
  server.respond = () => ({ body: { issueId: 9, blocks: mixed } });
  const { stored, idsIn } = await start(9);
  // The server sends `mediaId` as a number and `originalWidth`, while the stored image has a
  // string `media_id` and `width`. This line therefore checks the parsing too.
  expect(stored('9')?.issue?.blocks[0]).toMatchObject({ image: { media_id: '5', width: 30 } });
  const long = [100, 101, 102, 103, 104, 105, 106];
  expect(idsIn({ listType: 'issueBlock', issueId: 9 })).toEqual([...long, 200, 201, 202]);
  expect(idsIn({ listType: 'issueMore', issueId: '9', blockIndex: 1 })).toEqual(long);
  expect(idsIn({ listType: 'issueMore', issueId: '9', blockIndex: 2 })).toEqual([]);
  // The block ID "1" must not match the block with the index 1.
  expect(idsIn({ listType: 'issueMore', issueId: '9', blockIndex: 2, blockId: '1' })).toEqual([]);
});

test('several issues can load at the same time, and a failed refetch keeps the loaded issue', async () => {
  // The title repeats the request path, so an issue stored under the wrong ID would be noticed.
  // The response has no blocks, which must result in an empty array.
  server.respond = ({ path }) => ({ body: { issueId: path.split('/')[1], title: path } });
  const { request, stored } = await start(1, 2);
  expect([stored('1'), stored('2')]).toMatchObject([
    { issue: { title: 'issues/1', blocks: [] } },
    { issue: { title: 'issues/2' } },
  ]);
  // Both requests now fail. Issue 1 was loaded before and keeps its data beside the error, while
  // issue 3 has nothing but the error.
  server.respond = () => ({ status: 500 });
  await request(1, 3);
  expect(stored('1')).toMatchObject({ error: 'SERVER_ERROR', issue: { title: 'issues/1' } });
  expect(stored('3')).toEqual({ error: 'SERVER_ERROR' });
});

const getFiveArticleKeys = (first: number) =>
  [0, 1, 2, 3, 4].map((index) => `article_${first + index}`);

// Each case has a name, the raw blocks and the expected keys. The key of the cover is left out,
// because the test adds it to all cases.
test.each([
  [
    'article indexes continue across blocks, and the first two blocks are followed by ads',
    mixed,
    [
      ...['common0', 'advertisement1'],
      ...['articleSection_1', ...getFiveArticleKeys(0), 'showMoreButton_1', 'advertisement2'],
      ...['articleSection_2', 'article_7', 'article_8', 'article_9'],
      'common3',
    ],
  ],
  [
    'later blocks are followed by an ad only if they have more articles than are shown',
    [video, video, related(5), related(6)],
    [
      ...['common0', 'advertisement1', 'common1', 'advertisement2'],
      ...['articleSection_2', ...getFiveArticleKeys(0)],
      ...['articleSection_3', ...getFiveArticleKeys(5), 'showMoreButton_3', 'advertisement4'],
    ],
  ],
  [
    'unknown blocks have no row, but their ads stay',
    [{ blockType: 'quiz' }, null, video],
    ['advertisement1', 'advertisement2', 'common2'],
  ],
])('rows: %s', (_, blocks, rows) => {
  const issue = parseIssueDetail({ issueId: 9, blocks });
  // The callback throws, so a case fails if creating the rows calls it. The row components
  // themselves are not rendered here.
  const tracking = createIssueTracking('9', () => {
    throw new Error('rendering must not track anything');
  });
  const teaser = { isOpen: false, onToggle() {} };
  expect(createIssueRows({ issue, tracking, teaser }).map(({ key }) => key)).toEqual([
    'cover',
    ...rows,
  ]);
});
