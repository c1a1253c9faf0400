import type * as phone from './folder';

const rejectAsUnsupported = async () => {
  throw new Error('Files are not supported in browsers');
};

export const openFolder: typeof phone.openFolder = () => ({
  find: () => undefined,
  read: rejectAsUnsupported,
  write: rejectAsUnsupported,
  download: rejectAsUnsupported,
  remove: () => undefined,
});

({ openFolder }) satisfies typeof phone;
