/** Creates unique keys from names that may repeat. If other names are inserted, the existing keys stay the same. */
export function makeUniqueKeys(names: readonly string[]): readonly string[] {
  const counts = new Map<string, number>();
  return names.map((name) => {
    const count = counts.get(name) ?? 0;
    counts.set(name, count + 1);
    return `${name}_${count}`;
  });
}
