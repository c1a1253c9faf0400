/** Phones use the system's share sheet. */
export const ShareSheet = () => null;
