import { further, ParseError, tell } from './parseErrors';

/**
 * What servers answer is checked and converted once, where it enters:
 *
 *   const readTag = fields({ id: text, name: text, color: optional(text, '#fff') });
 *   type Tag = Read.Of<typeof readTag>;
 *   fields({ items: requiredList(readTag) })(body)   // entries that cannot be read are left out
 *
 * A reader of your own throws `Unreadable`. What is left out or replaced is told in the log.
 */
export type Parser<Value> = (value: unknown) => Value;
export namespace Parser {
  export type Output<Reader> = Reader extends Parser<infer Value> ? Value : never;
}

export { ParseError };

const no = (wanted: string, value: unknown) =>
  new ParseError(value === undefined || value === null ? 'is missing' : `is no ${wanted}`);

/** A text; numbers are taken as theirs, since servers send ids both ways. */
export const text: Parser<string> = (value) => {
  if (typeof value === 'string') return value;
  if (typeof value === 'number') return String(value);
  throw no('text', value);
};

/** What names a thing; servers also write "none" as an empty text or as 0. */
export const id: Parser<string> = (value) => {
  const read = text(value);
  if (read === '' || read === '0') throw no('id', value);
  return read;
};

export const number: Parser<number> = (value) => {
  const read = typeof value === 'string' && value.trim() ? Number(value) : value;
  if (typeof read === 'number' && Number.isFinite(read)) return read;
  throw no('number', value);
};

export const flag: Parser<boolean> = (value) => {
  if (value === true || value === 1 || value === '1' || value === 'true') return true;
  if (value === false || value === 0 || value === '0' || value === 'false') return false;
  throw no('flag', value);
};

/** Passed on unchecked; its reader has to look before using it. */
export const unchecked: Parser<unknown> = (value) => value;

/** The fall-back stands for what is missing and for what cannot be read. */
export const optional =
  <Value, Fallback>(read: Parser<Value>, fallback: Fallback): Parser<Value | Fallback> =>
  (value) => {
    try {
      return value === undefined || value === null ? fallback : read(value);
    } catch (error) {
      if (!isNone(value)) tell(error, 'a fall-back stands in');
      return fallback;
    }
  };

/** Undefined where the server has none, however it writes that. Anything else has to be what it should be. */
export const undefinedIfEmpty =
  <Value>(read: Parser<Value>): Parser<Value | undefined> =>
  (value) => {
    try {
      return read(value);
    } catch (error) {
      if (isNone(value)) return undefined;
      throw error;
    }
  };

/** Servers write "none" in many ways: "", 0, false, [] and {} among them. */
const isNone = (value: unknown) =>
  !value || value === '0' || (typeof value === 'object' && Object.keys(value).length === 0);

export const fields =
  <Readers extends Record<string, Parser<unknown>>>(
    readers: Readers,
  ): Parser<{ [Name in keyof Readers]: Parser.Output<Readers[Name]> }> =>
  (value) => {
    if (typeof value !== 'object' || value === null) throw no('object', value);
    const held = value as Record<string, unknown>;
    return Object.fromEntries(
      Object.entries(readers).map(([name, read]) => [
        name,
        further(`.${name}`, () => read(held[name])),
      ]),
    ) as { [Name in keyof Readers]: Parser.Output<Readers[Name]> };
  };

/** Values of one kind by names that the server chooses. */
export const record =
  <Value>(read: Parser<Value>): Parser<Readonly<Record<string, Value>>> =>
  (value) => {
    if (typeof value !== 'object' || value === null || Array.isArray(value))
      throw no('record', value);
    return Object.fromEntries(
      Object.entries(value).map(([name, held]) => [name, further('.*', () => read(held))]),
    );
  };

/** An entry that cannot be read is left out, never the whole list. */
export const list =
  <Value>(read: Parser<Value>): Parser<Value[]> =>
  (value) => {
    if (!Array.isArray(value)) throw no('list', value);
    return value.flatMap((entry) => {
      try {
        return [further('[]', () => read(entry))];
      } catch (error) {
        tell(error, 'left out');
        return [];
      }
    });
  };

/**
 * The list that a call asks for. Without it, or with entries of which none can be read, the answer
 * is no empty list but a failed one: what the reader has stays.
 */
export const requiredList =
  <Value>(read: Parser<Value>): Parser<Value[]> =>
  (value) => {
    const entries = list(read)(value);
    if (entries.length === 0 && !isNone(value)) throw new ParseError('holds nothing readable');
    return entries;
  };
