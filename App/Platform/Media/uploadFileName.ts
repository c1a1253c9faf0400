/** Returns a file name for the upload of a profile picture. The API only uses the extension. */
export const getUploadFileName = (path: string) => `android.${path.split('.').at(-1)}`;
