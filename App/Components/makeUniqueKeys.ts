/** Makes keys of names, of which some may occur twice: the same after others have come in before them. */
export function makeUniqueKeys(names: readonly string[]): readonly string[] {
  const counts = new Map<string, number>();
  return names.map((name) => {
    const count = counts.get(name) ?? 0;
    counts.set(name, count + 1);
    return `${name}_${count}`;
  });
}
