import type { ReactElement } from 'react';
import { PromptMessageElement } from './PromptMessageElement';

/** A short message that slides in above the current screen. */
export type PromptMessage = {
  id?: string;
  /** If true, the message closes automatically and has no buttons. Default: true. */
  autoDismiss?: boolean;
  /** Time until the message closes automatically, in milliseconds. */
  autoDismissDuration?: number;
  contents?: { zh_hk?: string };
  url?: string;
  imageUrl?: string;
};

export type CreatedMessage = {
  messageId: number;
  autoDismiss: boolean;
  autoDismissDuration: number;
  element: ReactElement;
  slideDuration: number;
};

/** The functions of the mounted `PromptMessage` component that `PromptMessageManager` calls. */
type PromptMessageHost = {
  getMessageId: () => number;
  show: (message: CreatedMessage) => void;
  close: (message: Pick<CreatedMessage, 'messageId'>) => void;
};

const SLIDE_DURATION = 200;
const DEFAULT_DISMISS_DURATION = 4000;

let host: PromptMessageHost | null = null;

/**
 * Shows prompt messages from anywhere in the app:
 *
 *   const created = PromptMessageManager.create(message);
 *   if (created) PromptMessageManager.show(created);
 */
export const PromptMessageManager = {
  setRef(newHost: PromptMessageHost | null) {
    host = newHost;
  },
  /** Returns a new ID, or 0 if no `PromptMessage` component is mounted. */
  getMessageId: () => host?.getMessageId() ?? 0,
  create(data: PromptMessage): CreatedMessage | null {
    const messageId = PromptMessageManager.getMessageId();
    if (!messageId) return null;
    const { autoDismiss = true, autoDismissDuration = DEFAULT_DISMISS_DURATION } = data;
    const message = {
      messageId,
      autoDismiss,
      // Replace durations of 0 or 1 ms, otherwise the message would close at once.
      autoDismissDuration: autoDismissDuration > 1 ? autoDismissDuration : DEFAULT_DISMISS_DURATION,
      slideDuration: SLIDE_DURATION,
    };
    const close = () => PromptMessageManager.close({ messageId });
    return { ...message, element: <PromptMessageElement {...message} data={data} close={close} /> };
  },
  show: (message: CreatedMessage) => host?.show(message),
  close: (message: Pick<CreatedMessage, 'messageId'>) => host?.close(message),
};
