import type * as phone from './folder';

const reject = async () => {
  throw new Error('Files are not supported in browsers');
};

export const openFolder: typeof phone.openFolder = () => ({
  find: () => undefined,
  read: reject,
  write: reject,
  download: reject,
  remove: () => undefined,
});

({ openFolder }) satisfies typeof phone;
