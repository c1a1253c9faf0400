import { logParseError, ParseError, parseNested } from './parseErrors';

/**
 * Parsers check and convert server data once, when it enters the app:
 *
 *   const parseTag = fields({ id: text, name: text, color: optional(text, '#fff') });
 *   type Tag = Parser.Output<typeof parseTag>;
 *   fields({ items: requiredList(parseTag) })(body)   // skips invalid entries
 *
 * A custom parser throws a `ParseError` for an invalid value. Skipped and replaced values are logged.
 */
export type Parser<Value> = (value: unknown) => Value;
export namespace Parser {
  export type Output<AnyParser> = AnyParser extends Parser<infer Value> ? Value : never;
}

export { ParseError };

const createParseError = (expected: string, value: unknown) =>
  new ParseError(value === undefined || value === null ? 'is missing' : `is not ${expected}`);

/** Converts a string or a number to a string, because servers send IDs in both formats. */
export const text: Parser<string> = (value) => {
  if (typeof value === 'string') return value;
  if (typeof value === 'number') return String(value);
  throw createParseError('a string', value);
};

/** Parses an ID. Rejects an empty string and 0, which servers send for "no id". */
export const id: Parser<string> = (value) => {
  const parsed = text(value);
  if (parsed === '' || parsed === '0') throw createParseError('an id', value);
  return parsed;
};

export const number: Parser<number> = (value) => {
  const parsed = typeof value === 'string' && value.trim() ? Number(value) : value;
  if (typeof parsed === 'number' && Number.isFinite(parsed)) return parsed;
  throw createParseError('a number', value);
};

export const flag: Parser<boolean> = (value) => {
  if (value === true || value === 1 || value === '1' || value === 'true') return true;
  if (value === false || value === 0 || value === '0' || value === 'false') return false;
  throw createParseError('a boolean', value);
};

/** Accepts any value without checking it. Check the value before you use it. */
export const unchecked: Parser<unknown> = (value) => value;

/** Like `parse`, but returns `fallback` for a missing or invalid value. */
export const optional =
  <Value, Fallback>(parse: Parser<Value>, fallback: Fallback): Parser<Value | Fallback> =>
  (value) => {
    try {
      return value === undefined || value === null ? fallback : parse(value);
    } catch (error) {
      if (!isFalsyOrEmpty(value)) logParseError(error, 'used the fallback');
      return fallback;
    }
  };

/** Like `parse`, but returns undefined for an empty value of the wrong type, such as "" instead of a list. */
export const undefinedIfEmpty =
  <Value>(parse: Parser<Value>): Parser<Value | undefined> =>
  (value) => {
    try {
      return parse(value);
    } catch (error) {
      if (isFalsyOrEmpty(value)) return undefined;
      throw error;
    }
  };

/** Servers send "", 0, false, [] or {} for "no value". */
const isFalsyOrEmpty = (value: unknown) =>
  !value || value === '0' || (typeof value === 'object' && Object.keys(value).length === 0);

export const fields =
  <Parsers extends Record<string, Parser<unknown>>>(
    parsers: Parsers,
  ): Parser<{ [Name in keyof Parsers]: Parser.Output<Parsers[Name]> }> =>
  (value) => {
    if (typeof value !== 'object' || value === null) throw createParseError('an object', value);
    const object = value as Record<string, unknown>;
    return Object.fromEntries(
      Object.entries(parsers).map(([name, parse]) => [
        name,
        parseNested(`.${name}`, () => parse(object[name])),
      ]),
    ) as { [Name in keyof Parsers]: Parser.Output<Parsers[Name]> };
  };

/** Parses an object with any keys, whose values all have the same type. */
export const record =
  <Value>(parse: Parser<Value>): Parser<Readonly<Record<string, Value>>> =>
  (value) => {
    if (typeof value !== 'object' || value === null || Array.isArray(value))
      throw createParseError('a record', value);
    return Object.fromEntries(
      Object.entries(value).map(([name, entry]) => [name, parseNested('.*', () => parse(entry))]),
    );
  };

/** Parses a list. Skips invalid entries. */
export const list =
  <Value>(parse: Parser<Value>): Parser<Value[]> =>
  (value) => {
    if (!Array.isArray(value)) throw createParseError('a list', value);
    return value.flatMap((entry) => {
      try {
        return [parseNested('[]', () => parse(entry))];
      } catch (error) {
        logParseError(error, 'skipped');
        return [];
      }
    });
  };

/** Like `list`, but throws if all entries are invalid, so that the app keeps the entries it already has. */
export const requiredList =
  <Value>(parse: Parser<Value>): Parser<Value[]> =>
  (value) => {
    const entries = list(parse)(value);
    if (entries.length === 0 && !isFalsyOrEmpty(value)) throw new ParseError('has no valid entry');
    return entries;
  };
