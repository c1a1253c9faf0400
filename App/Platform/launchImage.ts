import { storage } from './storage';

export type LaunchImage = {
  isEnable: boolean;
  /** "2018-01-01 23:59:59", on the reader's clock. */
  start: string;
  end: string;
  url: string;
};

const KEY = 'launchImage';

/** The picture of the launch screen, known from the next start on. */
export const setLaunchImageInfo = (image: LaunchImage): Promise<void> =>
  storage.set(KEY, JSON.stringify(image));

/** What the launch screen shows now; null when nothing is due. */
export async function getLaunchImageUrl(now = Date.now()): Promise<string | null> {
  const text = await storage.get(KEY);
  if (!text) return null;
  const { isEnable, start, end, url }: LaunchImage = JSON.parse(text);
  return isEnable && url && timeOf(start) <= now && now <= timeOf(end) ? url : null;
}

const timeOf = (text: string) => Date.parse(text.replace(' ', 'T'));
