import type { NotificationData } from './NotificationItem';

type MessageSegment = { text: string; isBold: boolean };

/** Splits a message into segments, and replaces placeholders such as `{ActorName}` with bold values. */
export function getMessageSegments(message = '', data: NotificationData = {}): MessageSegment[] {
  const values = new Map(Object.entries(data));
  // `split` also returns the captured names, so every second part is the name of a placeholder.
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
