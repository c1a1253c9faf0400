import * as sheet from '@expo/react-native-action-sheet';
import { type ComponentProps, createRef, useMemo } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import type * as phone from './actionSheet';
import { onBackButton } from './backButton';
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

let isOpen = false;

/** The sheet itself hears the Escape key only. */
const close = () => void document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));

export const closeActionSheet = () => {
  if (isOpen) close();
};

export const useActionSheet: typeof phone.useActionSheet = () => {
  const { showActionSheetWithOptions: show } = sheet.useActionSheet();
  return useMemo(
    () => ({
      showActionSheetWithOptions(options, callback) {
        // Over an open sheet the library opens no other, and never answers.
        if (isOpen) return callback(options.cancelButtonIndex);
        isOpen = true;
        // The sheet hides nothing but on phones.
        const endings = [
          onBackButton(() => {
            close();
            return true;
          }),
          // Here a view is its element.
          putOutOfReach(below.current as unknown as HTMLElement),
        ];
        show(options, (index) => {
          isOpen = false;
          for (const end of endings) end();
          return callback(index);
        });
      },
    }),
    [show],
  );
};

const styles = StyleSheet.create({ below: { flex: 1 } });

({ useActionSheet, closeActionSheet }) satisfies Partial<typeof phone>;
