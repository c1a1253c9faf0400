let hasStore = false;

/** From now on only live reload runs declarations again, and then the newer one holds. */
export const allowDuplicates = (): void => {
  hasStore = true;
};

/** Of two declarations of one name the second would replace the first without a word. */
export function throwIfDuplicate(isTaken: boolean, what: string): void {
  if (isTaken && !hasStore) throw new Error(`${what} is declared twice`);
}
