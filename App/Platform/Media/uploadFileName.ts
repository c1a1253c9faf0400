/** The profile API only uses the extension. */
export const getUploadFileName = (path: string) => `android.${path.split('.').at(-1)}`;
