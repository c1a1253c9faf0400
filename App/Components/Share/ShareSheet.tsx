/** Phones show the system's own. */
export const ShareSheet = () => null;
