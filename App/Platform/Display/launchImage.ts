import { Image } from 'react-native';
import { storage } from '../Storage/storage';

type LaunchImage = {
  isEnable: boolean;
  /** In local time, e.g. "2018-01-01 23:59:59". */
  start: string;
  end: string;
  url: string;
};

const KEY = 'launchImage';

/** Sets the launch screen's image from the next launch on. Prefetches it, so that it appears at once. */
export async function setLaunchImageInfo(image: LaunchImage): Promise<void> {
  await storage.set(KEY, JSON.stringify(image));
  if (image.isEnable && image.url) await Image.prefetch(image.url);
}

/** The URL of the launch image to show now, or null if none is scheduled. */
export async function getLaunchImageUrl(now = Date.now()): Promise<string | null> {
  const text = await storage.get(KEY);
  if (!text) return null;
  const { isEnable, start, end, url }: LaunchImage = JSON.parse(text);
  return isEnable && url && parseLocalTime(start) <= now && now <= parseLocalTime(end) ? url : null;
}

const parseLocalTime = (text: string) => Date.parse(text.replace(' ', 'T'));
