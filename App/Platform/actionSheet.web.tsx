import * as sheet from '@expo/react-native-action-sheet';
import { type ComponentProps, createRef, useMemo } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import type * as phone from './actionSheet';
import { onBackButton } from './backButton';
import { device } from './browserDevice.web';
import { putOutOfReach } from './outOfReach.web';

/** All that the sheet lies over. */
const below = createRef<HostInstance>();

export const ActionSheetProvider = ({
  children,
  ...props
}: ComponentProps<typeof sheet.ActionSheetProvider>) => (
  <sheet.ActionSheetProvider {...props} useNativeDriver={false}>
    <View ref={below} style={styles.below}>
      {children}
    </View>
  </sheet.ActionSheetProvider>
);

/** The sheet itself hears the Escape key only. */
const close = () => void document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));

export const useActionSheet: typeof phone.useActionSheet = () => {
  const { showActionSheetWithOptions: show } = sheet.useActionSheet();
  return useMemo(
    () => ({
      showActionSheetWithOptions(options, callback) {
        // Here a view is its element.
        const content = below.current as unknown as HTMLElement;
        // Over an open sheet the library opens no other, and never answers.
        if (content.inert) return callback(options.cancelButtonIndex);
        // The sheet hides nothing but on phones.
        const endings = [
          onBackButton(() => {
            close();
            return true;
          }),
          putOutOfReach(content),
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

const styles = StyleSheet.create({ below: { flex: 1 } });
