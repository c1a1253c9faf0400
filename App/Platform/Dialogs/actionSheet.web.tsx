import * as sheet from '@expo/react-native-action-sheet';
import { type ComponentProps, createRef, useMemo } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { makeInert } from '../Accessibility/inert.web';
import { markAsDialog } from '../Accessibility/markAsDialog.web';
import { onBackButton } from '../Input/backButton';
import { AfterRenderHost, runAfterRender } from '../runAfterRender';
import type * as phone from './actionSheet';

/** Everything that the sheet covers. */
const appRef = createRef<HostInstance>();

export const ActionSheetProvider = ({
  children,
  ...props
}: ComponentProps<typeof sheet.ActionSheetProvider>) => (
  <>
    <sheet.ActionSheetProvider {...props} useNativeDriver={false}>
      <View ref={appRef} style={styles.app}>
        {children}
      </View>
    </sheet.ActionSheetProvider>
    <AfterRenderHost />
  </>
);

let isOpen = false;

/** The library only closes the sheet on the Escape key. */
const close = () => void document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));

export const closeActionSheet = () => {
  if (isOpen) close();
};

/**
 * The library ignores taps until the sheet's opening animation has ended. Without this, a quick tap would
 * press a button that does nothing.
 */
function ignoreTapsWhileOpening(sheetElement: HTMLElement) {
  const { opacity } = getComputedStyle(sheetElement.parentElement ?? sheetElement);
  const isOpening = sheetElement.isConnected && opacity !== '1';
  sheetElement.style.pointerEvents = isOpening ? 'none' : '';
  if (isOpening) requestAnimationFrame(() => ignoreTapsWhileOpening(sheetElement));
}

export const useActionSheet: typeof phone.useActionSheet = () => {
  const { showActionSheetWithOptions: show } = sheet.useActionSheet();
  return useMemo(
    () => ({
      showActionSheetWithOptions(options, callback) {
        // While a sheet is open, the library ignores further ones and never calls back.
        if (isOpen) return callback(options.cancelButtonIndex);
        isOpen = true;
        // On the web, a view ref is its DOM element.
        const appElement = appRef.current as unknown as HTMLElement;
        // The library doesn't hide the screens below from the keyboard and from screen readers.
        const cleanups = [
          onBackButton(() => {
            close();
            return true;
          }),
          makeInert(appElement),
        ];
        show(options, (index) =>
          // The callback may open another sheet, so the library has to remove this one first.
          runAfterRender(() => {
            isOpen = false;
            for (const cleanUp of cleanups) cleanUp();
            void callback(index);
          }),
        );
        runAfterRender(() => {
          const sheetElement =
            appElement.parentElement?.parentElement?.lastElementChild?.firstElementChild;
          if (!(sheetElement instanceof HTMLElement)) return;
          markAsDialog(sheetElement, { label: options.title });
          ignoreTapsWhileOpening(sheetElement);
        });
      },
    }),
    [show],
  );
};

const styles = StyleSheet.create({ app: { flex: 1 } });

({ useActionSheet, closeActionSheet }) satisfies Partial<typeof phone>;
