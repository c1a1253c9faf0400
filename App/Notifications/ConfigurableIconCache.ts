import { AppConstants } from '@/Backend/AppConstants';
import { buildConfig } from '@/Backend/buildConfig';
import { mergeCommonParamsForRemoteConfigApi } from '@/Backend/CommonParams';
import { send } from '@/Backend/http';
import { fields, type Parser, record, text, unchecked } from '@/Backend/parsers';
import { logError } from '@/Platform/log';
import { openFolder } from '@/Platform/Storage/folder';

/*
 * Icons that the publisher changes without a new version of the app: a list of them, and a picture of each
 * on the device. What fails is tried again with the next start or the next list.
 */

const MANIFEST = 'images.json';

const parseManifest = fields({ updatedAt: unchecked, images: record(text) });
type Manifest = Parser.Output<typeof parseManifest>;

const folder = openFolder('icons');
let current: Manifest | undefined;

const isNewer = (one: unknown, other: unknown) =>
  typeof one === 'number' && typeof other === 'number'
    ? one > other
    : typeof one === 'string' && typeof other === 'string' && one > other;

/**
 * The name of a picture's file. An address that would lead out of the folder, or over its list, has none; nor has one
 * with a letter at which Android's files throw.
 */
export function urlToFileName(url?: string): string | undefined {
  if (!url?.startsWith('https://')) return;
  const [name = ''] = url.replaceAll('https://', '').replaceAll('/', '-').split(/[#?]/, 1);
  return /^\.*$|[\\%[\]|]/.test(name) || name === MANIFEST ? undefined : name;
}

const fileNames = ({ images }: Manifest) =>
  Object.values(images).flatMap((url) => urlToFileName(url) ?? []);

async function adopt(manifest: Manifest) {
  current = manifest;
  for (const url of Object.values(manifest.images)) {
    const name = urlToFileName(url);
    if (!name || folder.find(name)) continue;
    await folder.download(url, name).catch((error) => logError('downloading an icon', error));
  }
}

async function receive(data: unknown) {
  const manifest = parseManifest(data);
  const previous = current;
  if (previous && !isNewer(manifest.updatedAt, previous.updatedAt)) return;
  await folder.write(MANIFEST, JSON.stringify(data));
  // Also those that keep their address: the picture behind it may be another.
  for (const name of previous ? fileNames(previous) : []) {
    if (folder.find(name)) folder.remove(name);
  }
  await adopt(manifest);
}

export const ConfigurableIconCache = {
  /** Takes up the list that is on the device. */
  async init(): Promise<void> {
    if (!folder.find(MANIFEST)) return;
    try {
      await adopt(parseManifest(JSON.parse(await folder.read(MANIFEST))));
    } catch (error) {
      logError('reading the list of icons', error);
    }
  },

  /** Takes the publisher's list, if it is newer. */
  async checkForUpdate(bucketId: string = AppConstants.DEFAULT_BUCKET_ID): Promise<void> {
    const { ok, data } = await send({
      method: 'GET',
      url: `${buildConfig.REMOTE_CONFIG_API_BASE_URL}/icons/list`,
      headers: { 'Cache-Control': 'no-cache', 'Content-Type': 'application/json' },
      params: mergeCommonParamsForRemoteConfigApi({ bucketId }),
    });
    if (!ok || !data) return;
    await receive(data).catch((error) => logError('taking up a list of icons', error));
  },

  /** Answers with the copy on the device of an icon, which is named by its key or its address. */
  localImagePath(key: string | undefined, answer: (isFound: boolean, path?: string) => void) {
    const listed = new Map(Object.entries(current?.images ?? {}));
    const name = urlToFileName(listed.get(key ?? '') ?? key);
    const path = name && folder.find(name);
    answer(Boolean(path), path || undefined);
  },
};
