import { refuseDouble } from './declaring';

/**
 * What a lower room needs of a higher one. The lower room declares the slot with what holds while
 * it is empty; the higher room fills it where it plugs itself in.
 */
export function slot<Content>(whileEmpty: Content) {
  let content = whileEmpty;
  let isFilled = false;
  return {
    get: () => content,
    fill: (filling: Content) => {
      refuseDouble(isFilled, 'What fills this slot');
      isFilled = true;
      content = filling;
    },
  };
}

/** Slots that many features fill, each under a name of its own. */
export function slots<Content, Name extends string = string>() {
  const contents = new Map<string, Content>();
  return {
    get: (name: Name) => contents.get(name),
    names: (): readonly string[] => [...contents.keys()],
    add: (name: Name, content: Content) => {
      refuseDouble(contents.has(name), name);
      contents.set(name, content);
    },
  };
}
