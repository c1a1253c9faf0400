import { fields, list, optional, ParseError, type Parser, text } from '@/Backend/parsers';

/** Reported as the site writes it. */
const readId: Parser<string | number> = (value) => {
  if (typeof value === 'string' || typeof value === 'number') return value;
  throw new ParseError('is no id');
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
export type Card = Parser.Output<typeof readCard>;

/** The cards of one service. */
const readCardSet = fields({
  serviceName: optional(text, ''),
  destinations: optional(list(readCard), []),
});
export type CardSet = Parser.Output<typeof readCardSet>;

export const readSetOrNone = optional(readCardSet, null);
export const readCards = fields({ data: readSetOrNone });
export const readReason = fields({ error: optional(text, null) });
