/*
 * Runs the sandbox as one child process and checks it from outside over HTTP. `beforeAll` starts
 * the process and reads its URL, on which the request helpers build through `fetchPath`. Faults,
 * custom content, config values and the request list live in the child, so the reset after each
 * test keeps one test from affecting the next. The web root is a folder on disk that the tests and
 * the child share.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, writeFileSync } from 'node:fs';
import { type IncomingMessage, request } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { menu } from './news/menu.ts';
import { sections } from './news/sections.ts';

type Entry = { data: { articleId: number; title: string } };
type Page = { items: Entry[]; nextOffset: number | null };
type RequestOptions = { method?: string; body?: string; headers?: Record<string, string> };

/**
 * Must exist before `beforeAll`, which passes it to the child. It starts empty: the web build test
 * writes its files while the sandbox is already running.
 */
const webRoot = mkdtempSync(join(tmpdir(), 'sandbox-'));
let sandbox: ChildProcess;
let url: string;

// Run the sandbox in a separate process: within Jest, the globals are those of React Native, not of Node.
beforeAll(async () => {
  // With port 0, the operating system picks a free port, so the tests can run beside a sandbox on
  // the default port. The real port is only known from the URL that the child prints.
  const env = { ...process.env, PORT: '0', WEB_ROOT: webRoot };
  sandbox = spawn(process.execPath, ['sandbox/main.ts'], {
    env,
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  // The first output is taken as the URL as a whole, so printing anything earlier would break the
  // tests. If the child ends without output, this waits until the hook times out.
  const [printed] = await once(sandbox.stdout ?? sandbox, 'data');
  url = String(printed).trim();
});
afterAll(async () => {
  sandbox.kill('SIGTERM');
  // The values are the exit code and the signal. `[0, null]` means that the process shut down by
  // itself after SIGTERM. Had the signal killed it, they would be `[null, 'SIGTERM']`. An open
  // connection that keeps the process alive also makes this fail, by timeout.
  expect(await once(sandbox, 'exit')).toEqual([0, null]);
});
afterEach(() => sendSandboxControlRequest('reset'));

async function fetchPath(
  path: string,
  { method = 'GET', body: sent, headers }: RequestOptions = {},
) {
  // `request` from Node allows a custom `Host` header, which some tests need. Without a shared
  // agent, no connection is reused between requests.
  const clientRequest = request(`${url}/${path}`, { method, headers, agent: false });
  clientRequest.end(sent);
  const [response]: IncomingMessage[] = await once(clientRequest, 'response');
  if (!response) throw new Error('no response');
  // Kept as bytes besides the text, because decoding a picture as text would destroy its binary
  // values.
  const body = await buffer(response);
  return { status: response.statusCode, headers: response.headers, body, text: body.toString() };
}
const fetchJson = async (path: string, options?: RequestOptions) =>
  JSON.parse((await fetchPath(path, options)).text);
const postJson = (path: string, body: unknown, headers?: RequestOptions['headers']) =>
  fetchPath(path, { method: 'POST', body: JSON.stringify(body), headers });
const sendSandboxControlRequest = (call: string, body: unknown = {}) =>
  postJson(`_sandbox/${call}`, body);
const inTraditionalChinese = { headers: { language: 'zh-Hant-TW' } };
const newsfeed = 'api/VX_NEWSFEED_API';
const remoteConfig = 'api/FIREBASE/v1/projects/p/namespaces/firebase:fetch';

async function fetchAllEntries(feed: string): Promise<Entry[]> {
  const entries: Entry[] = [];
  // Null has two meanings: before the first request it stands for the first page, afterwards for
  // the end of the feed. The loop therefore checks it only after a page has been fetched.
  let offset: number | null = null;
  do {
    const query: string = offset === null ? '' : `?offset=${offset}`;
    const page: Page = await fetchJson(`${newsfeed}/${feed}${query}`);
    entries.push(...page.items);
    offset = page.nextOffset;
  } while (offset !== null);
  return entries;
}

test('each story appears once in its channel and can be opened', async () => {
  for (const { channel, stories } of sections) {
    const entries = await fetchAllEntries(`feed/zone/${channel}`);
    // Sorting both lists ignores the order of the feed, but a missing, repeated or additional
    // entry still fails, also when paging returns an entry on two pages.
    expect(entries.map(({ data }) => data.title).sort()).toEqual(
      stories.map(({ title }) => title).sort(),
    );
    for (const { data } of entries) {
      const article = await fetchJson(`${newsfeed}/articles/${data.articleId}`);
      expect(article).toMatchObject({ title: data.title, blocks: expect.any(Array) });
    }
  }
});

test('each category in the menu has entries', async () => {
  for (const { actionType, actionLink } of menu) {
    if (actionType !== 'CATEGORY') continue;
    // Category 35 has its own feed path, the other categories are zones.
    const feed = actionLink === '35' ? 'feed/issue' : `feed/zone/${actionLink}`;
    expect((await fetchAllEntries(feed)).length).toBeGreaterThan(2);
  }
});

test('each episode recommends seven others and has its own comments', async () => {
  for (const { code, sectionCommentHeader } of await fetchJson('api/OTT_API/categories')) {
    const { response, sectionHot } = await fetchJson(`api/OTT_API/categories/${code}`);
    // Some categories have their list in `response`, others only in `sectionHot`. The first entry
    // of each category is the episode to test.
    const [{ article_id }] = response ?? sectionHot;
    const episode = await fetchJson(`api/OTT_API/articles/${article_id}`);
    expect(episode.sectionRecommendation).toHaveLength(7);
    const body = JSON.stringify({
      do: 'get_article_comment_info',
      key: episode.comment.url,
      sum: 3,
    });
    const thread = await fetchJson('api/COMMENT_API', { method: 'POST', body });
    expect(thread.commentList).toHaveLength(3);
    // The header is an absolute URL. `fetchPath` adds the host and a slash itself, so only the
    // path without its leading slash is passed.
    const heading = await fetchPath(new URL(sectionCommentHeader).pathname.slice(1));
    expect(heading.headers['content-type']).toBe('image/webp');
  }
});

test('responses use the requested Chinese script, and search accepts both', async () => {
  const title = async (options?: RequestOptions) =>
    (await fetchJson(`${newsfeed}/articles/1001`, options)).title;
  expect(await title()).toMatch(/^停运十二年/);
  expect(await title(inTraditionalChinese)).toMatch(/^停運十二年/);
  // The same word in simplified and traditional script. Neither request has a language header, so
  // the search has to match both forms by itself.
  for (const term of ['铁路', '鐵路']) {
    const { items } = await fetchJson(
      `${newsfeed}/search?offset=1&query=${encodeURIComponent(term)}`,
    );
    expect(items.map(({ id }: { id: number }) => id)).toContain(1001);
  }
  // The remote config takes the language from `languageCode` in the body, unlike the articles,
  // which use the `language` header.
  const fetchAdLabel = async (languageCode: string) => {
    const response = await postJson(remoteConfig, { appInstanceId: 'one', languageCode });
    return JSON.parse(response.text).entries.appConfig_advertisementText;
  };
  expect(await fetchAdLabel('zh-Hans')).toBe('广告');
  expect(await fetchAdLabel('zh-Hant-TW')).toBe('廣告');
});

test('a fault affects only matching requests, as often as specified', async () => {
  await sendSandboxControlRequest('faults', {
    service: 'VX_NEWSFEED_API',
    path: 'feed/',
    status: 503,
    times: 2,
  });
  const getStatus = async (path: string) => (await fetchPath(path)).status;
  // The next two requests differ from the fault in path or service, so they must not use up one of
  // its two times. The two feed requests after them do, and the fifth request succeeds again.
  expect(await getStatus(`${newsfeed}/menus/1`)).toBe(200);
  expect(await getStatus('api/NEWSFEED_API/feed/home')).toBe(200);
  expect(await getStatus(`${newsfeed}/feed/home`)).toBe(503);
  expect(await getStatus(`${newsfeed}/feed/hot`)).toBe(503);
  expect(await getStatus(`${newsfeed}/feed/home`)).toBe(200);

  await sendSandboxControlRequest('faults', { containing: '台风', status: 403 });
  // The terms are sent percent-encoded, yet `containing` is given as plain text.
  expect(await getStatus(`${newsfeed}/search?query=${encodeURIComponent('潮水')}`)).toBe(200);
  expect(await getStatus(`${newsfeed}/search?query=${encodeURIComponent('台风')}`)).toBe(403);

  // Of several matching faults, the newest wins. `feed/hot` first gets 401, which is then used up,
  // next 404 from the fault before it. `feed/home` only matches the general fault and gets 503.
  await sendSandboxControlRequest('faults', { status: 503 });
  await sendSandboxControlRequest('faults', { path: 'feed/hot', status: 404 });
  await sendSandboxControlRequest('faults', { path: 'feed/hot', status: 401, times: 1 });
  expect(await getStatus(`${newsfeed}/feed/hot`)).toBe(401);
  expect(await getStatus(`${newsfeed}/feed/hot`)).toBe(404);
  expect(await getStatus(`${newsfeed}/feed/home`)).toBe(503);
});

test('a held response is sent when the test releases it, later ones immediately', async () => {
  await sendSandboxControlRequest('faults', { path: 'menus', isHeld: true });
  const order: string[] = [];
  // Not awaited here, because the response only comes after the release below. Awaiting it at this
  // point would block the test.
  const menuRequest = fetchJson(`${newsfeed}/menus/1`).then(() => order.push('held'));
  await fetchJson(`${newsfeed}/tags/hot/`).then(() => order.push('other'));
  await sendSandboxControlRequest('release');
  await menuRequest;
  // Would time out if the fault still held responses after the release.
  await fetchJson(`${newsfeed}/menus/1`);
  expect(order).toEqual(['other', 'held']);
});

test('custom content replaces a response until the reset, which also clears the request list', async () => {
  await sendSandboxControlRequest('content', {
    service: 'VX_NEWSFEED_API',
    path: 'tags/hot/',
    body: { items: [] },
  });
  // The query is not part of the path to match, so the content also applies with `?platform=ios`.
  expect(await fetchJson(`${newsfeed}/tags/hot/?platform=ios`, inTraditionalChinese)).toEqual({
    items: [],
  });
  // Expects exactly one entry: control requests, such as the one that set the content, must not be
  // listed.
  expect(await fetchJson('_sandbox/requests')).toEqual([
    expect.objectContaining({
      service: 'VX_NEWSFEED_API',
      method: 'GET',
      path: 'tags/hot/',
      query: { platform: 'ios' },
      headers: expect.objectContaining({ language: 'zh-Hant-TW' }),
      body: null,
    }),
  ]);
  await sendSandboxControlRequest('reset');
  expect(await fetchJson('_sandbox/requests')).toEqual([]);
  expect((await fetchJson(`${newsfeed}/tags/hot/`)).items).not.toEqual([]);
});

test('the remote config is sent again only after a change', async () => {
  const fetchConfig = async (etag = '') => {
    const response = await postJson(
      remoteConfig,
      { appInstanceId: 'one' },
      { 'If-None-Match': etag },
    );
    return { etag: response.headers.etag ?? '', ...JSON.parse(response.text) };
  };
  const first = await fetchConfig();
  expect(first).toMatchObject({
    state: 'UPDATE',
    entries: { appConfig_popUpReview_enable: 'true', adConfig_LIST_RECOMMEND_pos_2: '13...9' },
  });
  expect((await fetchConfig(first.etag)).state).toBe('NO_CHANGE');

  // Covers four cases: a key without the `appConfig_` prefix gets it, a key that has it stays as
  // it is, null removes the entry, and the boolean false arrives as the text "false".
  await sendSandboxControlRequest('config', {
    bucketId: '00002',
    appConfig: { popUpReview_enable: false, appConfig_webHost: 'a.test', softUpdate_version: null },
  });
  const { state, entries } = await fetchConfig(first.etag);
  expect(state).toBe('UPDATE');
  expect(entries).toMatchObject({
    bucketId: '00002',
    appConfig_popUpReview_enable: 'false',
    appConfig_webHost: 'a.test',
  });
  expect(entries).not.toHaveProperty('appConfig_softUpdate_version');
  await sendSandboxControlRequest('reset');
  // The first ETag is valid again after the reset, so it has to depend on the content. A counter
  // or a random value would fail here.
  expect((await fetchConfig(first.etag)).state).toBe('NO_CHANGE');
});

test('forms are parsed into fields', async () => {
  const boundary = 'x7';
  // The multipart format needs CRLF line breaks, an empty line before the value, and two hyphens
  // after the last boundary.
  const body = `--${boundary}\r\nContent-Disposition: form-data; name="name"\r\n\r\n阿明\r\n--${boundary}--\r\n`;
  const headers = { 'Content-Type': `multipart/form-data; boundary=${boundary}` };
  await fetchPath('api/TRACK/track', { method: 'POST', body, headers });
  expect(await fetchJson('_sandbox/requests')).toMatchObject([{ body: { name: '阿明' } }]);
});

test('service tokens require a valid user JWT', async () => {
  const path = 'api/AUTH_API/auth/generateTokens';
  expect((await postJson(path, { userJwt: null })).status).toBe(401);
  // The claims are in the middle of the three parts separated by dots. The returned token must
  // keep `sub` and add an expiry time.
  const userJwt = `e30.${Buffer.from('{"sub":"7"}').toString('base64url')}.s`;
  const { items } = JSON.parse((await postJson(path, { userJwt })).text);
  const claims = Buffer.from(items.userJwt.token.split('.')[1], 'base64url').toString();
  expect(JSON.parse(claims)).toMatchObject({ sub: '7', exp: expect.any(Number) });
});

test('a new name and avatar also appear on earlier comments', async () => {
  // The same token identifies the user in the comment's body and in the `Authorization` header of
  // the profile requests. This links the comment to the later changes.
  const user_id = `h.${btoa('{"uId":7}')}.s`;
  const comment_url = '/article/1001';
  const newComment = {
    do: 'insert_comment_info',
    user_id,
    comment_url,
    parent_id: '0',
    content: '好',
  };
  // Has to come before the profile changes, since the test is about comments that already exist.
  await postJson('api/COMMENT_API', newComment);
  const headers = { Authorization: user_id };
  await postJson('api/VX_PROFILE_API/vornix/updateprofile', { firstName: '阿潮' }, headers);
  const file = 'name="image"; filename="a.png"\r\nContent-Type: image/png\r\n\r\na picture';
  await fetchPath('api/VX_PROFILE_API/vornix/uploadavatar', {
    method: 'POST',
    body: `--x7\r\nContent-Disposition: form-data; ${file}\r\n--x7--\r\n`,
    headers: { ...headers, 'Content-Type': 'multipart/form-data; boundary=x7' },
  });
  const list = { do: 'get_article_comment_info', key: comment_url, sum: 1 };
  const [comment] = JSON.parse((await postJson('api/COMMENT_API', list)).text).commentList;
  expect(comment).toMatchObject({ commentContent: '好', username: '阿潮' });
  // `userimg` is an absolute URL. The sandbox's own address is removed because `fetchPath` adds it
  // again.
  expect((await fetchPath(comment.userimg.replace(`${url}/`, ''))).text).toBe('a picture');
});

// `w` is the width and `r` the aspect ratio to crop to. Without a ratio the original one stays:
// 640 × 1280 / 1920 = 426.67, rounded to 427. With `r16_9`, the height is 320 × 9 / 16 = 180.
test.each([
  ['', 1920, 1280],
  ['?v=w640', 640, 427],
  ['?v=w320r16_9', 320, 180],
  ['?v=w320r4_3', 320, 240],
  ['?v=w320r1', 320, 320],
])('an image requested with "%s" has the size %i × %i', async (version, width, height) => {
  const { body: picture } = await fetchPath(`media/sea/1.webp${version}`);
  // WebP stores width and height at these offsets, in 14 bits each.
  const sides = [26, 28].map((at) => picture.readUInt16LE(at) & 0x3fff);
  expect(sides).toEqual([width, height]);
});

test('a video is served in byte ranges', async () => {
  // Both ends of a range are included, so this requests four bytes. An MP4 file starts with a box
  // whose size takes bytes 0 to 3 and whose type, "ftyp", follows.
  const response = await fetchPath('media/video/any.mp4', { headers: { Range: 'bytes=4-7' } });
  expect(response.status).toBe(206);
  expect(response.text).toBe('ftyp');
});

test('a live event is an HLS stream, or an MP4 file for Firefox', async () => {
  const event = 'media/live/any.m3u8';
  expect((await fetchPath(event)).text).toMatch(/^#EXTM3U/);
  const video = await fetchPath(event, {
    headers: { 'User-Agent': 'Gecko/20100101 Firefox/140.0' },
  });
  expect(video.headers['content-type']).toBe('video/mp4');
});

test('pages and links use the host name with which a phone reaches the sandbox', async () => {
  // Only the header names this host, the connection still goes to `url`. The path is empty, so the
  // host alone selects the website.
  const headers = { Host: 'www.vornix.10.0.0.7.nip.io:4700' };
  expect((await fetchPath('', { headers })).text).toContain(
    'http://www.vornix.10.0.0.7.nip.io:4700/',
  );
  const body = JSON.stringify({ appInstanceId: 'one' });
  const config = await fetchPath(remoteConfig, {
    method: 'POST',
    body,
    headers: { Host: '10.0.0.7.nip.io' },
  });
  expect(JSON.parse(config.text).entries.appConfig_domainInternalHandle).toBe(
    '["vornix.10.0.0.7.nip.io"]',
  );
});

test('the web build serves its page for all routes, and no files outside its folder', async () => {
  writeFileSync(join(webRoot, 'index.html'), '<title>app</title>');
  writeFileSync(join(webRoot, 'index-0123456789abcdef0123.js'), 'go()');
  // No such file exists, so the app's page is returned and the app can handle the route. A missing
  // script gets 404 instead, as checked below.
  const page = await fetchPath('issue/9001');
  expect(page.text).toBe('<title>app</title>');
  expect(page.headers['cache-control']).toBe('no-cache');
  const script = await fetchPath('index-0123456789abcdef0123.js');
  expect(script.text).toBe('go()');
  expect(script.headers['cache-control']).toContain('immutable');
  writeFileSync(join(webRoot, 'back.0123456789abcdef0123@2x.png'), '');
  const picture = await fetchPath('back.0123456789abcdef0123@2x.png');
  expect(picture.headers['cache-control']).toContain('immutable');
  expect((await fetchPath('missing.js')).status).toBe(404);
  // This file is next to the web root and its path starts with the same characters, so comparing
  // the beginnings of paths without a separator would not exclude it.
  writeFileSync(`${webRoot}.txt`, 'secret');
  // The encoded slash keeps URL parsing from resolving the "..", so it reaches the server's own
  // path check.
  expect((await fetchPath(`..%2f${webRoot.split('/').at(-1)}.txt`)).status).toBe(404);
});
