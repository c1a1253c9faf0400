import { Record as ImmutableRecord } from 'immutable';
import { throwIfDuplicate } from './duplicates';

const factories = new Map<string, (values: object) => unknown>();

/** An immutable record that can be restored from storage, where its name identifies it. */
export function defineRecord<Fields extends object>(name: string, defaults: Fields) {
  throwIfDuplicate(factories.has(name), `The record ${name}`);
  const factory = ImmutableRecord(defaults, name);
  factories.set(name, factory);
  return factory;
}

/** Throws if the app no longer defines this record. */
export function makeRecord(name: string, values: object): unknown {
  const factory = factories.get(name);
  if (!factory) throw new Error(`No record is named ${name}`);
  return factory(values);
}
