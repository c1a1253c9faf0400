let areDuplicatesAllowed = false;

/** Disables `throwIfDuplicate`. Call it after creating the app's store, because Fast Refresh declares names again. */
export const allowDuplicateNames = (): void => {
  areDuplicatesAllowed = true;
};

/** Throws if a name is declared twice, because the second declaration would silently replace the first. */
export function throwIfDuplicate(isDuplicate: boolean, name: string): void {
  if (isDuplicate && !areDuplicatesAllowed) throw new Error(`${name} is declared twice`);
}
