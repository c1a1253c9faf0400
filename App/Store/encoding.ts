/*
 * Turns state into JSON text and back without losing dates, records and Immutable collections.
 * Encoding wraps each such value in an object with its kind under `@` and its content under `of`,
 * and decoding rebuilds the content before the container around it. Records are rebuilt by name
 * through `restoreImmutableRecord`, so they must be defined before a text that contains them is
 * parsed.
 */
import {
  Map as ImmutableMap,
  Record as ImmutableRecord,
  Set as ImmutableSet,
  isRecord,
  List,
  OrderedMap,
  OrderedSet,
} from 'immutable';
import { restoreImmutableRecord } from './record';

/** Like `JSON.stringify`, but preserves dates and Immutable types: a `List` becomes `{"@": "List", "of": […]}`. */
export const stringifyImmutable = (value: unknown): string =>
  JSON.stringify(toSerializableValue(value));
/**
 * Throws on malformed or empty text, an unknown kind or an undefined record name, so callers must
 * catch errors.
 */
export const parseImmutable = (text: string): unknown => fromSerializableValue(JSON.parse(text));

const collections = {
  // Check for ordered collections first, because `isMap` and `isSet` also accept them.
  OrderedMap: {
    is: OrderedMap.isOrderedMap,
    make: (pairs: [unknown, unknown][]) => OrderedMap(pairs),
  },
  Map: { is: ImmutableMap.isMap, make: (pairs: [unknown, unknown][]) => ImmutableMap(pairs) },
  OrderedSet: { is: OrderedSet.isOrderedSet, make: (items: unknown[]) => OrderedSet(items) },
  Set: { is: ImmutableSet.isSet, make: (items: unknown[]) => ImmutableSet(items) },
  List: { is: List.isList, make: (items: unknown[]) => List(items) },
};

/**
 * Converts the whole tree before `JSON.stringify` sees it, which would otherwise call `toJSON` on
 * dates and collections and lose their types.
 */
function toSerializableValue(value: unknown): unknown {
  if (value === null || typeof value !== 'object') return value;
  if (Array.isArray(value)) return value.map(toSerializableValue);
  if (isRecord(value)) {
    const name = ImmutableRecord.getDescriptiveName(value);
    return { '@': 'Record', name, of: toSerializableFields(value.toObject()) };
  }
  for (const [kind, { is }] of Object.entries(collections)) {
    // `Array.from` converts a map to its `[key, value]` pairs.
    if (is(value)) return { '@': kind, of: Array.from<unknown>(value).map(toSerializableValue) };
  }
  if (value instanceof Date) return { '@': 'Date', of: value.getTime() };
  // A plain object with its own `@` field would look like a wrapper, so `{ '@': 'x' }` becomes
  // `{"@":"Object","of":{"@":"x"}}`.
  return '@' in value
    ? { '@': 'Object', of: toSerializableFields(value) }
    : toSerializableFields(value);
}

const toSerializableFields = (fields: object) =>
  Object.fromEntries(
    Object.entries(fields).map(([name, value]) => [name, toSerializableValue(value)]),
  );

function fromSerializableValue(value: unknown): unknown {
  if (value === null || typeof value !== 'object') return value;
  if (Array.isArray(value)) return value.map(fromSerializableValue);
  const { '@': kind, name, of } = value as { '@'?: string; name?: string; of?: unknown };
  if (kind === undefined) return fromSerializableFields(value);
  // Decodes only the field values, because the `@` among these fields is data, not a kind.
  if (kind === 'Object') return fromSerializableFields(of as object);
  if (kind === 'Date') return new Date(of as number);
  if (kind === 'Record')
    return restoreImmutableRecord(String(name), fromSerializableFields(of as object));
  const { make } = collections[kind as keyof typeof collections];
  return make(fromSerializableValue(of) as [unknown, unknown][]);
}

const fromSerializableFields = (fields: object) =>
  Object.fromEntries(
    Object.entries(fields).map(([name, value]) => [name, fromSerializableValue(value)]),
  );
