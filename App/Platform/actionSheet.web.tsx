import * as sheet from '@expo/react-native-action-sheet';
import { type ComponentProps, useMemo } from 'react';
import type * as phone from './actionSheet';
import { onBackButton } from './backButton';

export const ActionSheetProvider = (props: ComponentProps<typeof sheet.ActionSheetProvider>) => (
  <sheet.ActionSheetProvider {...props} useNativeDriver={false} />
);

export const useActionSheet: typeof phone.useActionSheet = () => {
  const { showActionSheetWithOptions: show } = sheet.useActionSheet();
  return useMemo(
    () => ({
      showActionSheetWithOptions(options, callback) {
        // The sheet itself hears the Escape key only.
        const stopListening = onBackButton(() => {
          document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
          return true;
        });
        // In a modal it has the keyboard to itself.
        show({ ...options, useModal: true }, (index) => {
          stopListening();
          return callback(index);
        });
      },
    }),
    [show],
  );
};
