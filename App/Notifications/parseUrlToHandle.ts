import type { OpenedPush } from '@/Platform/Push/push';

type PushLink = {
  /** The link to open when the user taps the notification. */
  handleUrl?: string;
  /** True if the link is the `launchURL` of the notification. False if it is the `url` in `additionalData`. */
  isLaunchUrl: boolean;
};

type OpenResult = { notification?: { payload?: Partial<OpenedPush['notification']['payload']> } };

/** Returns the link of a tapped notification: the `url` in `additionalData` or, if it is missing, the `launchURL`. */
export function parseUrlToHandle({ notification }: OpenResult = {}): PushLink {
  const { launchURL, additionalData } = notification?.payload ?? {};
  return additionalData?.url
    ? { handleUrl: additionalData.url, isLaunchUrl: false }
    : { handleUrl: launchURL, isLaunchUrl: true };
}
