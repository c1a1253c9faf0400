/*
 * Checks the icon cache against a fake server: which URLs turn into file names, and how a manifest
 * replaces icons, fails or recovers. The cache's state carries over from test to test, so their
 * order matters: `updatedAt` rises from 2 to 5, and the test with the full device still finds the
 * `like` icon stored by the one before it.
 */
import { File } from 'expo-file-system';
import { createFakeServer } from '@/Backend/createFakeServer';
import { getDocumentsFolder } from '@/Platform/Storage/folder';
import { ConfigurableIconCache, urlToFileName } from './ConfigurableIconCache';

const like = 'https://icons.vornix.localhost/a/like.png?v=2';
const clap = 'https://icons.vornix.localhost/clap.png';
const folder = getDocumentsFolder('icons');

const findIcon = (key: string) =>
  new Promise((resolve) =>
    ConfigurableIconCache.localImagePath(key, (isFound, path) => resolve(isFound && path)),
  );

// The query is dropped and slashes become hyphens. Undefined stands for a URL that gives no usable
// name, such as one that isn't https, has dots that lead out of the folder, or would come out as
// images.json, the manifest's own file.
test.each([
  [like, 'icons.vornix.localhost-a-like.png'],
  ['http://icons.vornix.localhost/like.png', undefined],
  ['like', undefined],
  ['https://..', undefined],
  ['https://..\\secret', undefined],
  ['https://%2e%2e', undefined],
  ['https://images.json?', undefined],
  ['https://icons.vornix.localhost/like[1].png', undefined],
  ['https://icons.vornix.localhost/like|clap.png', undefined],
  ['https://', undefined],
])('the file name for %s is %s', (url, name) => {
  expect(urlToFileName(url)).toBe(name);
});

test('a newer manifest replaces all icons, an older one is ignored', async () => {
  const download = jest.spyOn(File, 'downloadFileAsync');
  let response: object = { updatedAt: 2, images: { like, heart: like, clap } };
  createFakeServer(() => ({ body: response }));
  await ConfigurableIconCache.checkForUpdate();
  // `like` and `heart` share a URL, so it is downloaded once.
  expect(download.mock.calls.map(([url]) => url)).toEqual([like, clap]);
  expect(await findIcon('heart')).toMatch(/^file:.*like\.png$/);
  expect(await findIcon(clap)).toMatch(/^file:.*clap\.png$/);
  expect(await findIcon('other')).toBe(false);

  response = { updatedAt: 1, images: {} };
  await ConfigurableIconCache.checkForUpdate();
  expect(await findIcon('clap')).toMatch(/clap/);

  response = { updatedAt: 3, images: { like } };
  await ConfigurableIconCache.checkForUpdate();
  // The two earlier downloads plus one: a new manifest fetches `like` again even though its URL
  // hasn't changed.
  expect(download).toHaveBeenCalledTimes(3);
  expect(await findIcon(clap)).toBe(false);
});

test('if the new manifest cannot be stored, the previous icons stay', async () => {
  createFakeServer(() => ({ body: { updatedAt: 4, images: { clap } } }));
  jest.spyOn(File.prototype, 'write').mockRejectedValueOnce(new Error('The device is full'));
  jest.spyOn(console, 'warn').mockReturnValueOnce();
  await ConfigurableIconCache.checkForUpdate();
  expect(await findIcon('like')).toMatch(/like/);
});

test('a partial download is ignored and retried at the next app launch', async () => {
  const download = jest.spyOn(File, 'downloadFileAsync');
  download.mockImplementationOnce(async (_, target) => {
    // Leaves a file at the target before failing, so a check for the file's existence alone would
    // accept it.
    await new File(target.uri).write('half');
    throw new Error('The connection is gone');
  });
  jest.spyOn(console, 'warn').mockReturnValueOnce();
  createFakeServer(() => ({ body: { updatedAt: 5, images: { clap } } }));
  await ConfigurableIconCache.checkForUpdate();
  expect(await findIcon('clap')).toBe(false);
  await ConfigurableIconCache.init();
  expect(await findIcon('clap')).toMatch(/clap/);
  expect(JSON.parse(await folder.read('images.json')).updatedAt).toBe(5);
});
