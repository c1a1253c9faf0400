import type * as phone from './folder';

const refuse = async () => {
  throw new Error('A browser keeps no files');
};

export const openFolder: typeof phone.openFolder = () => ({
  find: () => undefined,
  read: refuse,
  write: refuse,
  download: refuse,
  remove: () => undefined,
});

({ openFolder }) satisfies typeof phone;
