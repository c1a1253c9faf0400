import * as sheet from '@expo/react-native-action-sheet';
import { type ComponentProps, useMemo } from 'react';
import type * as phone from './actionSheet';
import { onBackButton } from './backButton';
import { device } from './browserDevice.web';

export const ActionSheetProvider = (props: ComponentProps<typeof sheet.ActionSheetProvider>) => (
  <sheet.ActionSheetProvider {...props} useNativeDriver={false} />
);

/** The sheet itself hears the Escape key only. */
const close = () => void document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));

export const useActionSheet: typeof phone.useActionSheet = () => {
  const { showActionSheetWithOptions: show } = sheet.useActionSheet();
  return useMemo(
    () => ({
      showActionSheetWithOptions(options, callback) {
        const endings = [
          onBackButton(() => {
            close();
            return true;
          }),
          // The question was about the screen that the reader leaves.
          device.openedLink.listen(close),
          device.openedPush.listen(close),
        ];
        show(options, (index) => {
          for (const end of endings) end();
          return callback(index);
        });
      },
    }),
    [show],
  );
};
