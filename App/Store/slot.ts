import { throwIfDuplicate } from './duplicates';

/**
 * What a lower room needs of a higher one. The lower room declares the slot with what holds while
 * it is empty; the higher room fills it where it plugs itself in.
 */
export function createSlot<Content>(whileEmpty: Content) {
  let content = whileEmpty;
  let isFilled = false;
  return {
    get: () => content,
    fill: (filling: Content) => {
      throwIfDuplicate(isFilled, 'What fills this slot');
      isFilled = true;
      content = filling;
    },
  };
}

/** Slots that many features fill, each under a name of its own. */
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
