import expectedVersions from 'expo/bundledNativeModules.json';
import { dependencies } from '../package.json';

test("React Native has the version that Expo's prebuilt binaries require", () => {
  // With any other version, even a newer patch, the app crashes at launch on iOS.
  expect(dependencies['react-native']).toBe(expectedVersions['react-native']);
});
