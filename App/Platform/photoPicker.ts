import { launchImageLibraryAsync } from 'expo-image-picker';
import { pictureName } from './pictureName';

/** A picture as forms take it. */
export type PickedPicture = Readonly<Pick<File, 'name' | 'type' | 'size'>>;

/**
 * Lets the reader choose one of his photos and cut a round picture out of it. The system shows them itself,
 * so the app needs no right to see them all. Nothing, when he goes back without one.
 */
export async function pickPicture(): Promise<PickedPicture | null> {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: ['images'],
    allowsEditing: true,
    aspect: [1, 1],
    shape: 'oval',
    base64: true,
  });
  const [picture] = assets ?? [];
  if (!picture?.base64) return null;
  const bytes = Uint8Array.from(atob(picture.base64), (letter) => letter.charCodeAt(0));
  return {
    name: pictureName(picture.uri),
    type: picture.mimeType ?? 'image/jpeg',
    size: bytes.length,
    // The phone's forms read a file that way.
    ...{ bytes: async () => bytes },
  };
}
