import {
  openShareSheet,
  type ShareResult,
  type ShareSheetContent,
} from '@/Platform/Dialogs/shareSheet';
import { logError } from '@/Platform/log';
import { os } from '@/Platform/os';

type ShareContent = {
  url?: string;
  title?: string;
  message?: string;
  footer?: string;
  /** The separator between message, URL and footer when they are joined into one text. */
  messageSeparator?: string;
};

/** Opens the system's share sheet: `share({ url, message: article.title })`. */
export async function share(
  { url, title = '', message = '', footer = '', messageSeparator = ' ' }: ShareContent,
  onShared?: (result: ShareResult) => void,
): Promise<void> {
  const join = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(messageSeparator);
  const shared: ShareSheetContent = footer
    ? { title, message: join(message, url, footer) }
    : { title, message, url: url || undefined };
  // Android shares only the message, so add the URL to it.
  if (os === 'android' && !footer) shared.message = join(message.replaceAll('\u3000', '  '), url);
  try {
    const result = await openShareSheet(shared);
    onShared?.(result);
  } catch (error) {
    logError('sharing', error);
  }
}
