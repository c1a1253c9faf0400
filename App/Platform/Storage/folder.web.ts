/*
 * Offers the folder's methods in browsers, where lookups find nothing, removal does nothing and
 * reading, writing or downloading rejects.
 */
import type * as phone from './folder';

const rejectAsUnsupported = async () => {
  throw new Error('Files are not supported in browsers');
};

export const getDocumentsFolder: typeof phone.getDocumentsFolder = () => ({
  find: () => undefined,
  read: rejectAsUnsupported,
  write: rejectAsUnsupported,
  download: rejectAsUnsupported,
  remove: () => undefined,
});

({ getDocumentsFolder }) satisfies typeof phone;
