import { throwIfDuplicate } from './duplicates';

/**
 * Lets module A use a function or value from module B without importing B. Module A creates the slot with a default,
 * and module B replaces the default with `fill` in its `feature.ts`.
 */
export function createSlot<Content>(defaultContent: Content) {
  let content = defaultContent;
  let isFilled = false;
  return {
    get: () => content,
    fill: (newContent: Content) => {
      throwIfDuplicate(isFilled, 'The content of this slot');
      isFilled = true;
      content = newContent;
    },
  };
}

/** Creates a registry, to which features add content under unique names. */
export function createRegistry<Content, Name extends string = string>() {
  const contents = new Map<string, Content>();
  return {
    get: (name: Name) => contents.get(name),
    names: (): readonly string[] => [...contents.keys()],
    add: (name: Name, content: Content) => {
      throwIfDuplicate(contents.has(name), name);
      contents.set(name, content);
    },
  };
}
