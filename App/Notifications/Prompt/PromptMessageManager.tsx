import type { ReactElement } from 'react';
import { PromptMessageElement } from './PromptMessageElement';

/** A short message that slides in over whatever screen is open. */
export type PromptMessage = {
  id?: string;
  /** It closes by itself and has no buttons; one that stays has them. */
  autoDismiss?: boolean;
  /** How long it stays, in milliseconds. */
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

/** What shows the messages. */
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
  /** The number of the next message; 0 while nothing can show it. */
  getMessageId: () => host?.getMessageId() ?? 0,
  create(data: PromptMessage): CreatedMessage | null {
    const messageId = PromptMessageManager.getMessageId();
    if (!messageId) return null;
    const { autoDismiss = true, autoDismissDuration = DEFAULT_DISMISS_DURATION } = data;
    const message = {
      messageId,
      autoDismiss,
      // Without a time it would stay for ever, since it has no buttons either.
      autoDismissDuration: autoDismissDuration > 1 ? autoDismissDuration : DEFAULT_DISMISS_DURATION,
      slideDuration: SLIDE_DURATION,
    };
    const close = () => PromptMessageManager.close({ messageId });
    return { ...message, element: <PromptMessageElement {...message} data={data} close={close} /> };
  },
  show: (message: CreatedMessage) => host?.show(message),
  close: (message: Pick<CreatedMessage, 'messageId'>) => host?.close(message),
};
