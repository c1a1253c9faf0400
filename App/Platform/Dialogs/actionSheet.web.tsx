import * as sheet from '@expo/react-native-action-sheet';
import { type ComponentProps, createRef, useMemo } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { makeInert } from '../Accessibility/inert.web';
import { markAsDialog } from '../Accessibility/markAsDialog.web';
import { onBackButton } from '../Input/backButton';
import { AfterRenderRunner, runAfterRender } from '../runAfterRender';
import type * as phone from './actionSheet';

/** The view that contains the whole app. The keyboard and screen readers can't reach it while a sheet is open. */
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
    <AfterRenderRunner />
  </>
);

let isOpen = false;

/** Closes the open sheet by simulating the Escape key, as the library has no function for it. */
const dispatchEscapeKey = () =>
  void document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));

export const closeActionSheet = () => {
  if (isOpen) dispatchEscapeKey();
};

/** Disables the sheet while it opens, because the library then highlights tapped buttons but ignores the taps. */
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
        // The library ignores this call while another sheet is open, so report the new sheet as canceled.
        if (isOpen) return callback(options.cancelButtonIndex);
        isOpen = true;
        // On the web, a view ref is its DOM element.
        const appElement = appRef.current as unknown as HTMLElement;
        // The library doesn't hide the covered app from the keyboard and from screen readers, so do it here.
        const cleanups = [
          onBackButton(() => {
            dispatchEscapeKey();
            return true;
          }),
          makeInert(appElement),
        ];
        show(options, (index) =>
          // Wait until the library has removed this sheet, because the app may open another sheet in response.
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
