import { Image } from 'react-native';
import { storage } from '../Storage/storage';

type LaunchImage = {
  isEnable: boolean;
  /** "2018-01-01 23:59:59", on the reader's clock. */
  start: string;
  end: string;
  url: string;
};

const KEY = 'launchImage';

/** The picture of the launch screen from the next start on. It is fetched now, to be there at once then. */
export async function setLaunchImageInfo(image: LaunchImage): Promise<void> {
  await storage.set(KEY, JSON.stringify(image));
  if (image.isEnable && image.url) await Image.prefetch(image.url);
}

/** What the launch screen shows now; null when nothing is due. */
export async function getLaunchImageUrl(now = Date.now()): Promise<string | null> {
  const text = await storage.get(KEY);
  if (!text) return null;
  const { isEnable, start, end, url }: LaunchImage = JSON.parse(text);
  return isEnable && url && timeOf(start) <= now && now <= timeOf(end) ? url : null;
}

const timeOf = (text: string) => Date.parse(text.replace(' ', 'T'));
