import * as sheet from '@expo/react-native-action-sheet';
import { useMemo } from 'react';
// biome-ignore lint/correctness/useReactNativePlatformComponents: Android has it too, and never calls it
import { ActionSheetIOS, DeviceEventEmitter } from 'react-native';
import { onBackButton } from './backButton';
import { os } from './os';

export const { ActionSheetProvider } = sheet;

let isOpen = false;

export function useActionSheet(): ReturnType<typeof sheet.useActionSheet> {
  const { showActionSheetWithOptions: show } = sheet.useActionSheet();
  return useMemo(
    () => ({
      showActionSheetWithOptions(options, callback) {
        // Over an open sheet Android opens no other, and never answers.
        if (isOpen && os === 'android') return callback(options.cancelButtonIndex);
        isOpen = true;
        // While Android's sheet comes or goes, the back button would reach the screen below.
        const stopListening = onBackButton(() => true);
        show(options, (index) => {
          isOpen = false;
          stopListening();
          return callback(index);
        });
      },
    }),
    [show],
  );
}

/** The reader leaves the screen that the question was about. */
export function closeActionSheet(): void {
  if (!isOpen) return;
  if (os === 'ios') {
    ActionSheetIOS.dismissActionSheet();
    isOpen = false;
  } else {
    // Android's sheet hears nothing else.
    DeviceEventEmitter.emit('hardwareBackPress');
  }
}
