let areDuplicatesAllowed = false;

/** Called once the app's store exists: from then on only Fast Refresh declares a name again. */
export const allowDuplicates = (): void => {
  areDuplicatesAllowed = true;
};

/** Otherwise the second declaration of a name would silently replace the first. */
export function throwIfDuplicate(isDuplicate: boolean, name: string): void {
  if (isDuplicate && !areDuplicatesAllowed) throw new Error(`${name} is declared twice`);
}
