import type { OpenedPush } from '@/Platform/Push/push';

type PushLink = {
  /** The link that the push opens. */
  handleUrl?: string;
  /** It is the push's own; the sender's comes with the app's data and counts first. */
  isLaunchUrl: boolean;
};

type OpenResult = { notification?: { payload?: Partial<OpenedPush['notification']['payload']> } };

export function parseUrlToHandle({ notification }: OpenResult = {}): PushLink {
  const { launchURL, additionalData } = notification?.payload ?? {};
  return additionalData?.url
    ? { handleUrl: additionalData.url, isLaunchUrl: false }
    : { handleUrl: launchURL, isLaunchUrl: true };
}
