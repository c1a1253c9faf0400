/** The profile service goes by the end of the name alone. */
export const pictureName = (path: string) => `android.${path.split('.').at(-1)}`;
