/** Around pictures and films of an issue. */
export const blockSpace = { marginVertical: 20 };
