let areDuplicatesAllowed = false;

/** Disables `throwIfDuplicate`. Call this when all modules have loaded, because Fast Refresh reloads some of them. */
export const allowDuplicateDeclarations = (): void => {
  areDuplicatesAllowed = true;
};

/** Throws if a record, slot or registry entry is declared twice. The second declaration would replace the first. */
export function throwIfDuplicate(isDuplicate: boolean, name: string): void {
  if (isDuplicate && !areDuplicatesAllowed) throw new Error(`${name} is declared twice`);
}
