/** A nested object. Arrays count as values, not as subtrees. */
export type ObjectTree = { readonly [key: string]: unknown };

export const isNonArrayObject = (value: unknown): value is ObjectTree =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Returns the value at a path. Ignores inherited properties such as `constructor`, as paths come from the server. */
export const getIn = (tree: ObjectTree, path: readonly string[]): unknown =>
  path.reduce<unknown>(
    (value, key) => (isNonArrayObject(value) && Object.hasOwn(value, key) ? value[key] : undefined),
    tree,
  );

/** Returns a copy of the tree with this value at the path. Replaces values on the path that aren't objects. */
export function setIn(
  tree: ObjectTree,
  [key, ...rest]: readonly string[],
  value: unknown,
): ObjectTree {
  if (key === undefined) return tree;
  const inner = getIn(tree, [key]);
  return {
    ...tree,
    [key]: rest.length ? setIn(isNonArrayObject(inner) ? inner : {}, rest, value) : value,
  };
}

/** Merges two trees deeply. Values in `overrides` take precedence. */
export function mergeTrees<Base extends ObjectTree, Overrides extends ObjectTree>(
  base: Base,
  overrides: Overrides,
): Base & Overrides {
  const merged = Object.entries(overrides).map(([name, value]) => {
    const baseValue = getIn(base, [name]);
    return [
      name,
      isNonArrayObject(baseValue) && isNonArrayObject(value) ? mergeTrees(baseValue, value) : value,
    ];
  });
  return { ...base, ...Object.fromEntries(merged) };
}
