/** Renders nothing, because phones show the system's share sheet. */
export const ShareSheet = () => null;
