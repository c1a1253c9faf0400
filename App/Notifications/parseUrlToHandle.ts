import type { OpenedPush } from '@/Platform/Push/push';

type PushLink = {
  /** The link to open when the user taps the notification. */
  handleUrl?: string;
  /** True if the link comes from `launchURL`. False if it comes from `url` in `additionalData`, which has priority. */
  isLaunchUrl: boolean;
};

type OpenResult = { notification?: { payload?: Partial<OpenedPush['notification']['payload']> } };

export function parseUrlToHandle({ notification }: OpenResult = {}): PushLink {
  const { launchURL, additionalData } = notification?.payload ?? {};
  return additionalData?.url
    ? { handleUrl: additionalData.url, isLaunchUrl: false }
    : { handleUrl: launchURL, isLaunchUrl: true };
}
