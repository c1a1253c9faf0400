import { Map as ImmutableMap, isRecord } from 'immutable';

/** Whether a stored value still is of the kind that its slice starts with. */
export function fits(value: unknown, initial: unknown): boolean {
  if (value === null || initial === null || initial === undefined) return true;
  if (typeof value !== typeof initial) return false;
  return (
    typeof initial !== 'object' || Object.getPrototypeOf(value) === Object.getPrototypeOf(initial)
  );
}

/**
 * The stored value with fresh fields in place of those that no longer fit, in records and maps all the way
 * down. What begins empty says nothing of its content; its slice checks that itself.
 */
export function fitted(value: unknown, initial: unknown): unknown {
  if (!fits(value, initial)) return initial;
  if (value === null || !(isRecord(initial) || ImmutableMap.isMap(initial))) return value;
  return fieldsOf(initial).reduce(
    (fields, [name, content]) => {
      const held = fields.get(name);
      const kept = fitted(held, content);
      return kept === held ? fields : fields.set(name, kept);
    },
    value as ImmutableMap<string, unknown>,
  );
}

const fieldsOf = (initial: object): [string, unknown][] =>
  isRecord(initial)
    ? Object.entries(initial.toObject())
    : [...(initial as ImmutableMap<string, unknown>)];
