import * as sheet from '@expo/react-native-action-sheet';
import { type ComponentProps, createRef, useMemo } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { makeInert } from '../Accessibility/inert.web';
import { markAsDialog } from '../Accessibility/markAsDialog.web';
import { onBackButton } from '../Input/backButton';
import { AfterRenderHost, runAfterRender } from '../runAfterRender';
import type * as phone from './actionSheet';

/** All that the sheet lies over. */
const below = createRef<HostInstance>();

export const ActionSheetProvider = ({
  children,
  ...props
}: ComponentProps<typeof sheet.ActionSheetProvider>) => (
  <>
    <sheet.ActionSheetProvider {...props} useNativeDriver={false}>
      <View ref={below} style={styles.below}>
        {children}
      </View>
    </sheet.ActionSheetProvider>
    <AfterRenderHost />
  </>
);

let isOpen = false;

/** The sheet itself hears the Escape key only. */
const close = () => void document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));

export const closeActionSheet = () => {
  if (isOpen) close();
};

/** The library hears none before the sheet stands: a hurried tap would press a button that does nothing. */
function takeNoTapsWhileRising(drawn: HTMLElement) {
  const { opacity } = getComputedStyle(drawn.parentElement ?? drawn);
  const isRising = drawn.isConnected && opacity !== '1';
  drawn.style.pointerEvents = isRising ? 'none' : '';
  if (isRising) requestAnimationFrame(() => takeNoTapsWhileRising(drawn));
}

export const useActionSheet: typeof phone.useActionSheet = () => {
  const { showActionSheetWithOptions: show } = sheet.useActionSheet();
  return useMemo(
    () => ({
      showActionSheetWithOptions(options, callback) {
        // Over an open sheet the library opens no other, and never answers.
        if (isOpen) return callback(options.cancelButtonIndex);
        isOpen = true;
        // Here a view is its element.
        const screens = below.current as unknown as HTMLElement;
        // The sheet hides nothing but on phones.
        const endings = [
          onBackButton(() => {
            close();
            return true;
          }),
          makeInert(screens),
        ];
        show(options, (index) =>
          // What the answer opens needs the sheet: the library still has to take it away.
          runAfterRender(() => {
            isOpen = false;
            for (const end of endings) end();
            void callback(index);
          }),
        );
        runAfterRender(() => {
          const drawn = screens.parentElement?.parentElement?.lastElementChild?.firstElementChild;
          if (!(drawn instanceof HTMLElement)) return;
          markAsDialog(drawn, { label: options.title });
          takeNoTapsWhileRising(drawn);
        });
      },
    }),
    [show],
  );
};

const styles = StyleSheet.create({ below: { flex: 1 } });

({ useActionSheet, closeActionSheet }) satisfies Partial<typeof phone>;
