import { Map as ImmutableMap, isRecord } from 'immutable';

/**
 * Whether a stored value still is what its slice starts with: records, maps and the plain values in them,
 * all the way down. What begins empty says nothing of its content; its slice checks that itself.
 */
export function fits(value: unknown, initial: unknown): boolean {
  if (value === null || value === undefined || initial === null || initial === undefined)
    return true;
  if (typeof value !== typeof initial) return false;
  if (typeof initial !== 'object') return true;
  if (Object.getPrototypeOf(value) !== Object.getPrototypeOf(initial)) return false;
  if (!isRecord(initial) && !ImmutableMap.isMap(initial)) return true;
  const held = value as ImmutableMap<string, unknown>;
  return fieldsOf(initial).every(([name, content]) => fits(held.get(name), content));
}

const fieldsOf = (initial: object): [string, unknown][] =>
  isRecord(initial)
    ? Object.entries(initial.toObject())
    : [...(initial as ImmutableMap<string, unknown>)];
