import { fields, list, optional, ParseError, type Parser, text } from '@/Backend/parsers';

/** Parses an ID, which is a text or a number. Doesn't convert the ID, because tracking sends the original value. */
const parseId: Parser<string | number> = (value) => {
  if (typeof value === 'string' || typeof value === 'number') return value;
  throw new ParseError('is not an id');
};
const optionalText = optional(text, undefined);

const parseCard = fields({
  id: parseId,
  title: optionalText,
  description: optionalText,
  image: optionalText,
  url: optionalText,
  serviceName: optionalText,
  /** Color of the service name and the button. */
  serviceColor: optionalText,
  serviceIcon: optionalText,
  buttonText: optionalText,
});
export type Card = Parser.Output<typeof parseCard>;

/** Parses a card set: cards that link to one of the publisher's services, and the name of the service. */
const parseCardSet = fields({
  serviceName: optional(text, ''),
  destinations: optional(list(parseCard), []),
});
export type CardSet = Parser.Output<typeof parseCardSet>;

export const parseOptionalCardSet = optional(parseCardSet, null);
export const parseCardsResponse = fields({ data: parseOptionalCardSet });
export const parseErrorResponse = fields({ error: optional(text, null) });
