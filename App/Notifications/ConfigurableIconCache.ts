import { AppConstants } from '@/Backend/AppConstants';
import { buildConfig } from '@/Backend/buildConfig';
import { mergeCommonParamsForRemoteConfigApi } from '@/Backend/CommonParams';
import { send } from '@/Backend/http';
import { fields, type Parser, record, text, unchecked } from '@/Backend/parsers';
import { logError } from '@/Platform/log';
import { getDocumentsFolder } from '@/Platform/Storage/folder';

/* Icons that can change without an app update. The device stores their images and a manifest with their URLs. */

const MANIFEST = 'images.json';

const parseManifest = fields({ updatedAt: unchecked, images: record(text) });
type Manifest = Parser.Output<typeof parseManifest>;

const folder = getDocumentsFolder('icons');
let currentManifest: Manifest | undefined;

const isNewer = (updatedAt: unknown, previousUpdatedAt: unknown) =>
  typeof updatedAt === 'number' && typeof previousUpdatedAt === 'number'
    ? updatedAt > previousUpdatedAt
    : typeof updatedAt === 'string' &&
      typeof previousUpdatedAt === 'string' &&
      updatedAt > previousUpdatedAt;

/** Returns the file name for the URL of an icon, or undefined if the URL is unsafe. */
export function urlToFileName(url?: string): string | undefined {
  if (!url?.startsWith('https://')) return;
  const [name = ''] = url.replaceAll('https://', '').replaceAll('/', '-').split(/[#?]/, 1);
  // Reject names that would leave the folder, overwrite the manifest or make Android's file API throw.
  return /^\.*$|[\\%[\]|]/.test(name) || name === MANIFEST ? undefined : name;
}

const getFileNames = ({ images }: Manifest) =>
  Object.values(images).flatMap((url) => urlToFileName(url) ?? []);

async function downloadManifestIcons(manifest: Manifest) {
  currentManifest = manifest;
  for (const url of Object.values(manifest.images)) {
    const name = urlToFileName(url);
    if (!name || folder.find(name)) continue;
    // If the download fails, the app retries it at the next launch.
    await folder.download(url, name).catch((error) => logError('downloading an icon', error));
  }
}

async function replaceManifestIfNewer(rawManifest: unknown) {
  const manifest = parseManifest(rawManifest);
  const previous = currentManifest;
  if (previous && !isNewer(manifest.updatedAt, previous.updatedAt)) return;
  await folder.write(MANIFEST, JSON.stringify(rawManifest));
  // Delete all previous images, because the server can change an image and keep its URL.
  for (const name of previous ? getFileNames(previous) : []) {
    if (folder.find(name)) folder.remove(name);
  }
  await downloadManifestIcons(manifest);
}

export const ConfigurableIconCache = {
  /** Loads the stored icon manifest and downloads missing icons. */
  async init(): Promise<void> {
    if (!folder.find(MANIFEST)) return;
    try {
      await downloadManifestIcons(parseManifest(JSON.parse(await folder.read(MANIFEST))));
    } catch (error) {
      logError('reading the icon manifest', error);
    }
  },

  /** Fetches the icon manifest. If the server has a newer manifest than the device, replaces all icons. */
  async checkForUpdate(bucketId: string = AppConstants.DEFAULT_BUCKET_ID): Promise<void> {
    const { ok, data } = await send({
      method: 'GET',
      url: `${buildConfig.REMOTE_CONFIG_API_BASE_URL}/icons/list`,
      headers: { 'Cache-Control': 'no-cache', 'Content-Type': 'application/json' },
      params: mergeCommonParamsForRemoteConfigApi({ bucketId }),
    });
    if (!ok || !data) return;
    await replaceManifestIfNewer(data).catch((error) => logError('updating the icons', error));
  },

  /** Finds the image file of an icon. `key` is the icon's name or its URL. */
  localImagePath(key: string | undefined, onResult: (isFound: boolean, path?: string) => void) {
    const urls = new Map(Object.entries(currentManifest?.images ?? {}));
    const name = urlToFileName(urls.get(key ?? '') ?? key);
    const path = name && folder.find(name);
    onResult(Boolean(path), path || undefined);
  },
};
