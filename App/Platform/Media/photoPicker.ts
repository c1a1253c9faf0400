import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { launchImageLibraryAsync } from 'expo-image-picker';
import { pictureName } from './uploadFileName';

/** A picture as forms take it. */
export type PickedImage = Readonly<Pick<File, 'name' | 'type' | 'size'>>;

/** In pixels, each way. */
const SIZE = 400;

/**
 * Lets the reader choose one of his photos and cut a round picture out of it. The system shows them itself,
 * so the app needs no right to see them all. Nothing, when he goes back without one.
 */
export async function pickImage(): Promise<PickedImage | null> {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: ['images'],
    allowsEditing: true,
    aspect: [1, 1],
    shape: 'oval',
  });
  const [cut] = assets ?? [];
  if (!cut) return null;
  // Only these have parts that one can see through.
  const format = cut.mimeType === 'image/png' ? SaveFormat.PNG : SaveFormat.JPEG;
  const scaled = await ImageManipulator.manipulate(cut.uri)
    .resize({ width: SIZE, height: SIZE })
    .renderAsync();
  const { uri, base64 = '' } = await scaled.saveAsync({ format, base64: true });
  const bytes = Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0));
  return {
    name: pictureName(uri),
    type: `image/${format}`,
    size: bytes.length,
    // The phone's forms read a file that way.
    ...{ bytes: async () => bytes },
  };
}
