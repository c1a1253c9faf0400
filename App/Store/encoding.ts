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

/**
 * Serializes slices, including immutable collections, records and dates. A collection is written as
 * `{"@": "List", "of": […]}`.
 */
export const stringifyImmutable = (value: unknown): string => JSON.stringify(toJsonValue(value));
export const parseImmutable = (text: string): unknown => fromJsonValue(JSON.parse(text));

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

function toJsonValue(value: unknown): unknown {
  if (value === null || typeof value !== 'object') return value;
  if (Array.isArray(value)) return value.map(toJsonValue);
  if (isRecord(value)) {
    const name = ImmutableRecord.getDescriptiveName(value);
    return { '@': 'Record', name, of: toJsonFields(value.toObject()) };
  }
  for (const [kind, { is }] of Object.entries(collections)) {
    // `Array.from` converts a map to its `[key, value]` pairs.
    if (is(value)) return { '@': kind, of: Array.from<unknown>(value).map(toJsonValue) };
  }
  if (value instanceof Date) return { '@': 'Date', of: value.getTime() };
  return '@' in value ? { '@': 'Object', of: toJsonFields(value) } : toJsonFields(value);
}

const toJsonFields = (fields: object) =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, toJsonValue(value)]));

function fromJsonValue(value: unknown): unknown {
  if (value === null || typeof value !== 'object') return value;
  if (Array.isArray(value)) return value.map(fromJsonValue);
  const { '@': kind, name, of } = value as { '@'?: string; name?: string; of?: unknown };
  if (kind === undefined) return fromJsonFields(value);
  if (kind === 'Object') return fromJsonFields(of as object);
  if (kind === 'Date') return new Date(of as number);
  if (kind === 'Record') return restoreImmutableRecord(String(name), fromJsonFields(of as object));
  const { make } = collections[kind as keyof typeof collections];
  return make(fromJsonValue(of) as [unknown, unknown][]);
}

/** Treats corrupt fields as empty, so the rest of the slice is still restored. */
const fromJsonFields = (fields: object | null = null) =>
  Object.fromEntries(
    Object.entries(fields ?? {}).map(([name, value]) => [name, fromJsonValue(value)]),
  );
