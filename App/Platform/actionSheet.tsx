import * as sheet from '@expo/react-native-action-sheet';
import { type ComponentProps, useMemo } from 'react';
// biome-ignore lint/correctness/useReactNativePlatformComponents: Android has it too, and never calls it
import { ActionSheetIOS, DeviceEventEmitter } from 'react-native';
import { AfterDrawing, afterDrawing } from './afterDrawing';
import { onBackButton } from './backButton';
import { os } from './os';

export const ActionSheetProvider = ({
  children,
  ...props
}: ComponentProps<typeof sheet.ActionSheetProvider>) => (
  <>
    <sheet.ActionSheetProvider {...props}>{children}</sheet.ActionSheetProvider>
    <AfterDrawing />
  </>
);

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
        show(options, (index) =>
          // What the answer opens needs the sheet: the library still has to take it away.
          afterDrawing(() => {
            isOpen = false;
            stopListening();
            void callback(index);
          }),
        );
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
