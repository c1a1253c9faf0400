import { get, has, Map as ImmutableMap, isRecord, set } from 'immutable';

/** Whether a stored value still is of the kind that its slice starts with. Only what starts with null may be null. */
export function hasSameType(value: unknown, initial: unknown): boolean {
  if (initial === null || initial === undefined) return true;
  if (value === null || typeof value !== typeof initial) return false;
  return (
    typeof initial !== 'object' || Object.getPrototypeOf(value) === Object.getPrototypeOf(initial)
  );
}

type Fields = Readonly<Record<string, unknown>>;

/**
 * The stored value with fresh fields in place of those that no longer fit, all the way down. What begins
 * empty or with null says nothing of its content: its slice reads that itself, and so every list.
 */
export function resetInvalidFields(value: unknown, initial: unknown): unknown {
  if (!hasSameType(value, initial)) return initial;
  return fieldsOf(initial).reduce((fields, [name, content]) => {
    if (!has(fields, name)) return fields;
    const held = get(fields, name);
    const kept = resetInvalidFields(held, content);
    return kept === held ? fields : set(fields, name, kept);
  }, value as Fields);
}

function fieldsOf(initial: unknown): [string, unknown][] {
  if (isRecord(initial)) return Object.entries(initial.toObject());
  if (ImmutableMap.isMap(initial)) return [...(initial as ImmutableMap<string, unknown>)];
  return isPlainObject(initial) ? Object.entries(initial) : [];
}

/** Neither a collection nor a record, nor anything else with a kind of its own. */
export const isPlainObject = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;
