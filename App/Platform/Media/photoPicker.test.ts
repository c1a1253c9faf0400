import { ImageManipulator } from 'expo-image-manipulator';
import { launchImageLibraryAsync } from 'expo-image-picker';
import { pickImage } from './photoPicker';

jest.mock('expo-image-picker', () => ({ launchImageLibraryAsync: jest.fn() }));
jest.mock('expo-image-manipulator', () => ({
  SaveFormat: { PNG: 'png', JPEG: 'jpeg' },
  ImageManipulator: { manipulate: jest.fn() },
}));

const mockChoice = (...assets: object[]) =>
  jest.mocked(launchImageLibraryAsync).mockResolvedValue(Object({ canceled: !assets[0], assets }));

test.each([
  ['image/png', 'png'],
  ['image/jpeg', 'jpeg'],
  ['image/heic', 'jpeg'],
])('a photo of type %s is resized and converted to %s', async (mimeType, format) => {
  const resize = jest.fn().mockReturnThis();
  const saveAsync = async (options: { format: string }) => ({
    uri: `file:///cache/small.${options.format}`,
    base64: btoa('tides'),
  });
  const context = Object({ resize, renderAsync: async () => ({ saveAsync }) });
  jest.mocked(ImageManipulator.manipulate).mockReturnValue(context);
  mockChoice({ uri: 'file:///cache/cut', mimeType, width: 3000, height: 3000 });
  expect(await pickImage()).toMatchObject({
    name: `android.${format}`,
    type: `image/${format}`,
    size: 5,
  });
  expect(resize).toHaveBeenCalledWith({ width: 400, height: 400 });
});

test('returns null if the user cancels', async () => {
  mockChoice();
  expect(await pickImage()).toBeNull();
});
