let hasStore = false;

/**
 * Once all modules of the start have run, only live reload runs declarations again, and then the newer one
 * holds. A package that comes in the middle of them makes its store before the app does.
 */
export const storeIsMade = (): void =>
  queueMicrotask(() => {
    hasStore = true;
  });

/** Of two declarations of one name the second would replace the first without a word. */
export function refuseDouble(isTaken: boolean, what: string): void {
  if (isTaken && !hasStore) throw new Error(`${what} is declared twice`);
}
