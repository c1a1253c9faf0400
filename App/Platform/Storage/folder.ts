import { Directory, File, Paths } from 'expo-file-system';

/** A folder of the app among its documents. What is put there stands there whole, or not at all. */
export function openFolder(folderName: string) {
  const folder = new Directory(Paths.document, folderName);
  const fileOf = (name: string) => new File(folder, name);
  const put = async (name: string, fill: (file: File) => Promise<unknown>) => {
    const file = new File(Paths.cache, `${folderName}-${name}`);
    await fill(file);
    folder.create({ intermediates: true, idempotent: true });
    await file.move(fileOf(name), { overwrite: true });
  };
  return {
    /** The address of the file, if it is there. */
    find(name: string): string | undefined {
      const { exists, uri } = fileOf(name);
      return exists ? uri : undefined;
    },
    read: (name: string): Promise<string> => fileOf(name).text(),
    write: (name: string, text: string): Promise<void> => put(name, (file) => file.write(text)),
    download: (url: string, name: string): Promise<void> =>
      put(name, (file) => File.downloadFileAsync(url, file, { idempotent: true })),
    remove: (name: string): void => fileOf(name).delete(),
  };
}
