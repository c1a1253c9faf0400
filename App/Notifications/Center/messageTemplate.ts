import type { NotificationData } from './NotificationItem';

type MessageSegment = { text: string; isBold: boolean };

/** The message with its values filled in; they are the bold ones. What has no value stays as written. */
export function getMessageSegments(message = '', data: NotificationData = {}): MessageSegment[] {
  const values = new Map(Object.entries(data));
  // Every second part is the name of a value.
  const parts = message.split(/\{(\w+)\}/);
  return parts
    .map((part, index) => {
      const isBold = index % 2 === 1 && values.has(part);
      if (isBold) return { text: values.get(part) ?? '', isBold };
      return { text: index % 2 === 1 ? `{${part}}` : part, isBold };
    })
    .filter(({ text }) => text);
}

export const getMessageText = (message?: string, data?: NotificationData): string =>
  getMessageSegments(message, data)
    .map(({ text }) => text)
    .join('');
