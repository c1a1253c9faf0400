/** Phones use the system's alerts. */
export const AlertDialog = () => null;
