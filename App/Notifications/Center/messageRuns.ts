import type { NotificationData } from './NotificationItem';

type Run = { text: string; isBold: boolean };

/** The message with its values filled in; they are the bold ones. What has no value stays as written. */
export function messageRuns(message = '', data: NotificationData = {}): Run[] {
  const values = new Map(Object.entries(data));
  // Every second part is the name of a value.
  const parts = message.split(/\{(\w+)\}/);
  return parts
    .map((part, at) => {
      const isBold = at % 2 === 1 && values.has(part);
      if (isBold) return { text: values.get(part) ?? '', isBold };
      return { text: at % 2 === 1 ? `{${part}}` : part, isBold };
    })
    .filter(({ text }) => text);
}

export const filledMessage = (message?: string, data?: NotificationData): string =>
  messageRuns(message, data)
    .map(({ text }) => text)
    .join('');
