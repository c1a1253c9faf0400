import { Record as ImmutableRecord } from 'immutable';
import { throwIfDuplicate } from './duplicates';

const factories = new Map<string, (values: object) => unknown>();

/** Defines an immutable record that can be persisted. `name` identifies it in the storage and must be unique. */
export function defineRecord<Fields extends object>(name: string, defaults: Fields) {
  throwIfDuplicate(factories.has(name), `The record ${name}`);
  const factory = ImmutableRecord(defaults, name);
  factories.set(name, factory);
  return factory;
}

/** Creates a record from stored values. Throws if the app no longer defines a record with this name. */
export function restoreImmutableRecord(name: string, values: object): unknown {
  const factory = factories.get(name);
  if (!factory) throw new Error(`No record is named ${name}`);
  return factory(values);
}
