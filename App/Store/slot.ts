/**
 * What a lower room needs of a higher one. The lower room declares the slot with what holds while
 * it is empty; the higher room fills it where it plugs itself in.
 */
export function slot<Content>(whileEmpty: Content) {
  let content = whileEmpty;
  return {
    get: () => content,
    fill: (filling: Content) => {
      content = filling;
    },
  };
}
