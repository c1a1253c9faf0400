/*
 * Manages the files of one named folder, where new content is first written to the cache directory
 * and then moved over the target, so that a failed write or download leaves the earlier file as it
 * was.
 */
import { Directory, File, Paths } from 'expo-file-system';

/** Returns a folder in the app's documents directory. Files are written atomically. */
export function getDocumentsFolder(folderName: string) {
  const folder = new Directory(Paths.document, folderName);
  const getFile = (name: string) => new File(folder, name);
  const replaceFile = async (name: string, writeTo: (file: File) => Promise<unknown>) => {
    const file = new File(Paths.cache, `${folderName}-${name}`);
    await writeTo(file);
    // The folder must exist before the move, and only writing creates it. `idempotent` accepts a
    // folder that is already there.
    folder.create({ intermediates: true, idempotent: true });
    await file.move(getFile(name), { overwrite: true });
  };
  return {
    /** The file's URI, or undefined if it doesn't exist. */
    find(name: string): string | undefined {
      const { exists, uri } = getFile(name);
      return exists ? uri : undefined;
    },
    read: (name: string): Promise<string> => getFile(name).text(),
    write: (name: string, text: string): Promise<void> =>
      replaceFile(name, (file) => file.write(text)),
    download: (url: string, name: string): Promise<void> =>
      replaceFile(name, (file) => File.downloadFileAsync(url, file, { idempotent: true })),
    remove: (name: string): void => getFile(name).delete(),
  };
}
