/** Renders nothing, because phones show the system's alerts. */
export const AlertDialog = () => null;
