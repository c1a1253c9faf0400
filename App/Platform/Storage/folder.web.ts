import type * as phone from './folder';

const rejectAsUnsupported = async () => {
  throw new Error('Files are not supported in browsers');
};

export const openDocumentsFolder: typeof phone.openDocumentsFolder = () => ({
  find: () => undefined,
  read: rejectAsUnsupported,
  write: rejectAsUnsupported,
  download: rejectAsUnsupported,
  remove: () => undefined,
});

({ openDocumentsFolder }) satisfies typeof phone;
