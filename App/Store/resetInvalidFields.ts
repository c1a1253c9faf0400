import { get, has, Map as ImmutableMap, isRecord, set } from 'immutable';

/** Whether a stored value has the type of its initial value. Any value matches an initial `null`. */
export function hasSameType(value: unknown, initial: unknown): boolean {
  if (initial === null || initial === undefined) return true;
  if (value === null || typeof value !== typeof initial) return false;
  return (
    typeof initial !== 'object' || Object.getPrototypeOf(value) === Object.getPrototypeOf(initial)
  );
}

type Fields = Readonly<Record<string, unknown>>;

/**
 * Recursively replaces fields of the wrong type with their initial values.
 * Doesn't check list entries, or fields that are initially empty or `null`. Validate them in `stored.read`.
 */
export function resetInvalidFields(value: unknown, initial: unknown): unknown {
  if (!hasSameType(value, initial)) return initial;
  return getFieldEntries(initial).reduce((fields, [name, initialField]) => {
    if (!has(fields, name)) return fields;
    const field = get(fields, name);
    const validField = resetInvalidFields(field, initialField);
    return validField === field ? fields : set(fields, name, validField);
  }, value as Fields);
}

function getFieldEntries(initial: unknown): [string, unknown][] {
  if (isRecord(initial)) return Object.entries(initial.toObject());
  if (ImmutableMap.isMap(initial)) return [...(initial as ImmutableMap<string, unknown>)];
  return isPlainObject(initial) ? Object.entries(initial) : [];
}

export const isPlainObject = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;
