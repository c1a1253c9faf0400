let areDuplicatesAllowed = false;

/** Call this when the app's store exists. From then on, only Fast Refresh declares a name twice, which is fine. */
export const allowDuplicateNames = (): void => {
  areDuplicatesAllowed = true;
};

/** Throws if a name is declared twice, because the second declaration would silently replace the first. */
export function throwIfDuplicate(isDuplicate: boolean, name: string): void {
  if (isDuplicate && !areDuplicatesAllowed) throw new Error(`${name} is declared twice`);
}
