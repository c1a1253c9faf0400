import fitting from 'expo/bundledNativeModules.json';
import { dependencies } from '../package.json';

test("React Native is the version that Expo's finished parts fit", () => {
  // With another, be it one patch newer, an iPhone ends the app at each start.
  expect(dependencies['react-native']).toBe(fitting['react-native']);
});
