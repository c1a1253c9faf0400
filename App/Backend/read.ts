/**
 * What servers answer is checked and converted once, where it enters:
 *
 *   const readTag = fields({ id: text, name: text, color: optional(text, '#fff') });
 *   type Tag = Read.Of<typeof readTag>;
 *   list(readTag)(body)   // entries that cannot be read are left out
 */
export type Read<Value> = (value: unknown) => Value;
export namespace Read {
  export type Of<Reader> = Reader extends Read<infer Value> ? Value : never;
}

class Unreadable extends Error {}

/** A text; numbers are taken as theirs, since servers send ids both ways. */
export const text: Read<string> = (value) => {
  if (typeof value === 'string') return value;
  if (typeof value === 'number') return String(value);
  throw new Unreadable(`no text: ${typeof value}`);
};

/** What names a thing; servers also write "none" as an empty text or as 0. */
export const id: Read<string> = (value) => {
  const read = text(value);
  if (read === '' || read === '0') throw new Unreadable('no id');
  return read;
};

export const number: Read<number> = (value) => {
  const read = typeof value === 'string' && value.trim() ? Number(value) : value;
  if (typeof read === 'number' && Number.isFinite(read)) return read;
  throw new Unreadable(`no number: ${typeof value}`);
};

export const flag: Read<boolean> = (value) => {
  if (value === true || value === 1 || value === '1' || value === 'true') return true;
  if (value === false || value === 0 || value === '0' || value === 'false') return false;
  throw new Unreadable(`no flag: ${typeof value}`);
};

/** Passed on unchecked; its reader has to look before using it. */
export const anything: Read<unknown> = (value) => value;

/** The fall-back stands for what is missing and for what cannot be read. */
export const optional =
  <Value, Fallback>(read: Read<Value>, fallback: Fallback): Read<Value | Fallback> =>
  (value) => {
    try {
      return value === undefined || value === null ? fallback : read(value);
    } catch {
      return fallback;
    }
  };

export const fields =
  <Readers extends Record<string, Read<unknown>>>(
    readers: Readers,
  ): Read<{ [Name in keyof Readers]: Read.Of<Readers[Name]> }> =>
  (value) => {
    if (typeof value !== 'object' || value === null) throw new Unreadable('no object');
    const held = value as Record<string, unknown>;
    return Object.fromEntries(
      Object.entries(readers).map(([name, read]) => [name, read(held[name])]),
    ) as { [Name in keyof Readers]: Read.Of<Readers[Name]> };
  };

/** Values of one kind by names that the server chooses. */
export const record =
  <Value>(read: Read<Value>): Read<Readonly<Record<string, Value>>> =>
  (value) => {
    if (typeof value !== 'object' || value === null || Array.isArray(value))
      throw new Unreadable('no record');
    return Object.fromEntries(Object.entries(value).map(([name, held]) => [name, read(held)]));
  };

/** An entry that cannot be read is left out, never the whole list. */
export const list =
  <Value>(read: Read<Value>): Read<Value[]> =>
  (value) => {
    if (!Array.isArray(value)) throw new Unreadable('no list');
    return value.flatMap((entry) => {
      try {
        return [read(entry)];
      } catch {
        return [];
      }
    });
  };
