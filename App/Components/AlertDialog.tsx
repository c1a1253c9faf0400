/** Phones show their own alerts. */
export const AlertDialog = () => null;
