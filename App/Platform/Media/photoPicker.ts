import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { launchImageLibraryAsync } from 'expo-image-picker';
import { getUploadFileName } from './uploadFileName';

/** An image that can be appended to `FormData`. */
export type PickedImage = Readonly<Pick<File, 'name' | 'type' | 'size'>>;

/** Width and height of the returned image, in pixels. */
const SIZE = 400;

/** Returns null if the user cancels. Needs no permission, as the system shows the photo library. */
export async function pickImage(): Promise<PickedImage | null> {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: ['images'],
    allowsEditing: true,
    aspect: [1, 1],
    shape: 'oval',
  });
  const [cropped] = assets ?? [];
  if (!cropped) return null;
  // Keep PNG files, as JPEG doesn't support transparency.
  const format = cropped.mimeType === 'image/png' ? SaveFormat.PNG : SaveFormat.JPEG;
  const scaled = await ImageManipulator.manipulate(cropped.uri)
    .resize({ width: SIZE, height: SIZE })
    .renderAsync();
  const { uri, base64 = '' } = await scaled.saveAsync({ format, base64: true });
  const bytes = Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0));
  return {
    name: getUploadFileName(uri),
    type: `image/${format}`,
    size: bytes.length,
    // Expo's `FormData` reads files with this method.
    ...{ bytes: async () => bytes },
  };
}
