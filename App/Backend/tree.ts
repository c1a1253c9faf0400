/** Values under names, as deep as it takes. A list is a value. */
export type Tree = { readonly [step: string]: unknown };

export const isTree = (value: unknown): value is Tree =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Only a tree's own names count, whatever the path asks for. */
export const valueAt = (tree: Tree, steps: readonly string[]): unknown =>
  steps.reduce<unknown>(
    (value, step) => (isTree(value) && Object.hasOwn(value, step) ? value[step] : undefined),
    tree,
  );

/** A copy with the value at that place; what stood in its way is replaced. */
export function withValueAt(tree: Tree, [step, ...rest]: readonly string[], value: unknown): Tree {
  if (step === undefined) return tree;
  const inner = valueAt(tree, [step]);
  return {
    ...tree,
    [step]: rest.length ? withValueAt(isTree(inner) ? inner : {}, rest, value) : value,
  };
}

/** The values of both. Where both have one, the second wins. */
export function merged<Under extends Tree, Over extends Tree>(
  under: Under,
  over: Over,
): Under & Over {
  const all = Object.entries(over).map(([name, value]) => {
    const below = valueAt(under, [name]);
    return [name, isTree(below) && isTree(value) ? merged(below, value) : value];
  });
  return { ...under, ...Object.fromEntries(all) };
}
