import { fields, list, optional, type Read, text, Unreadable } from '@/Backend/read';

/** Reported as the site writes it. */
const readId: Read<string | number> = (value) => {
  if (typeof value === 'string' || typeof value === 'number') return value;
  throw new Unreadable('is no id');
};
const maybeText = optional(text, undefined);

const readCard = fields({
  id: readId,
  title: maybeText,
  description: maybeText,
  image: maybeText,
  url: maybeText,
  serviceName: maybeText,
  /** Of the service's name and of the button. */
  serviceColor: maybeText,
  serviceIcon: maybeText,
  buttonText: maybeText,
});
export type Card = Read.Of<typeof readCard>;

/** The cards of one service. */
const readCardSet = fields({
  serviceName: optional(text, ''),
  destinations: optional(list(readCard), []),
});
export type CardSet = Read.Of<typeof readCardSet>;

export const readSetOrNone = optional(readCardSet, null);
export const readCards = fields({ data: readSetOrNone });
export const readReason = fields({ error: optional(text, null) });
