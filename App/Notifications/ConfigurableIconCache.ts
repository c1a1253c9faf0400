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
let currentManifest: Manifest | undefined;

const isNewer = (updatedAt: unknown, previousUpdatedAt: unknown) =>
  typeof updatedAt === 'number' && typeof previousUpdatedAt === 'number'
    ? updatedAt > previousUpdatedAt
    : typeof updatedAt === 'string' &&
      typeof previousUpdatedAt === 'string' &&
      updatedAt > previousUpdatedAt;

/**
 * The name of a picture's file. An address that would lead out of the folder, or over its list, has none; nor has one
 * with a letter at which Android's files throw.
 */
export function urlToFileName(url?: string): string | undefined {
  if (!url?.startsWith('https://')) return;
  const [name = ''] = url.replaceAll('https://', '').replaceAll('/', '-').split(/[#?]/, 1);
  return /^\.*$|[\\%[\]|]/.test(name) || name === MANIFEST ? undefined : name;
}

const getFileNames = ({ images }: Manifest) =>
  Object.values(images).flatMap((url) => urlToFileName(url) ?? []);

async function applyManifest(manifest: Manifest) {
  currentManifest = manifest;
  for (const url of Object.values(manifest.images)) {
    const name = urlToFileName(url);
    if (!name || folder.find(name)) continue;
    await folder.download(url, name).catch((error) => logError('downloading an icon', error));
  }
}

async function updateManifest(data: unknown) {
  const manifest = parseManifest(data);
  const previous = currentManifest;
  if (previous && !isNewer(manifest.updatedAt, previous.updatedAt)) return;
  await folder.write(MANIFEST, JSON.stringify(data));
  // Also those that keep their address: the picture behind it may be another.
  for (const name of previous ? getFileNames(previous) : []) {
    if (folder.find(name)) folder.remove(name);
  }
  await applyManifest(manifest);
}

export const ConfigurableIconCache = {
  /** Takes up the list that is on the device. */
  async init(): Promise<void> {
    if (!folder.find(MANIFEST)) return;
    try {
      await applyManifest(parseManifest(JSON.parse(await folder.read(MANIFEST))));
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
    await updateManifest(data).catch((error) => logError('taking up a list of icons', error));
  },

  /** Answers with the copy on the device of an icon, which is named by its key or its address. */
  localImagePath(key: string | undefined, onResult: (isFound: boolean, path?: string) => void) {
    const urls = new Map(Object.entries(currentManifest?.images ?? {}));
    const name = urlToFileName(urls.get(key ?? '') ?? key);
    const path = name && folder.find(name);
    onResult(Boolean(path), path || undefined);
  },
};
