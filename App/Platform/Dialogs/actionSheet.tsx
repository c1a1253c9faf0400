import * as sheet from '@expo/react-native-action-sheet';
import {
  type ComponentProps,
  createContext,
  type ReactNode,
  use,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
// biome-ignore lint/correctness/useReactNativePlatformComponents: exists on Android, too, but isn't called there
import { ActionSheetIOS, DeviceEventEmitter, StyleSheet, View } from 'react-native';
import { onBackButton } from '../Input/backButton';
import { os } from '../os';
import { AfterRenderRunner, runAfterRender } from '../runAfterRender';

type ActionSheetApi = ReturnType<typeof sheet.useActionSheet>;

const Context = createContext<ActionSheetApi>({ showActionSheetWithOptions() {} });

export const useActionSheet = () => use(Context);

/** Cleans up after the open sheet and calls its callback, by default with "cancel". Undefined if no sheet is open. */
let endSheet: ((index?: number) => void) | undefined;

type Props = Omit<ComponentProps<typeof sheet.ActionSheetProvider>, 'ref' | 'children'> & {
  children: ReactNode;
};

/** Renders the app and the action sheets that `useActionSheet` opens. */
export function ActionSheetProvider({ children, ...props }: Props) {
  const library = useRef<sheet.ActionSheetProviderRef>(null);
  /**
   * True while a sheet is open on Android: hides the app behind it from screen readers. iOS does this automatically.
   */
  const [isAppHidden, setIsAppHidden] = useState(false);
  const api = useMemo<ActionSheetApi>(
    () => ({
      showActionSheetWithOptions(options, callback) {
        // On Android, the library ignores this call while another sheet is open, so report the new sheet as canceled.
        if (endSheet && os === 'android') return callback(options.cancelButtonIndex);
        // On iOS, end the previous sheet here: if iOS could not show that sheet, the library never calls its callback.
        endSheet?.();
        // Block Android's back button, which would close the screen behind the sheet during the sheet's animation.
        const stopListening = onBackButton(() => true);
        setIsAppHidden(os === 'android');
        endSheet = (index = options.cancelButtonIndex) => {
          endSheet = undefined;
          stopListening();
          setIsAppHidden(false);
          void callback(index);
        };
        library.current?.showActionSheetWithOptions(options, (index) =>
          // Wait until the library has removed this sheet, because the app may open another sheet in response.
          runAfterRender(() => endSheet?.(index)),
        );
      },
    }),
    [],
  );
  // If Android recreates the app's views, the open sheet disappears, so report that the user has canceled it.
  useEffect(() => () => endSheet?.(), []);
  // Don't put the app inside the library's provider: Android would remount all screens when a sheet opens or closes.
  return (
    <Context value={api}>
      <View collapsable={false} aria-hidden={isAppHidden} style={styles.app}>
        {children}
      </View>
      <View
        collapsable={false}
        style={[StyleSheet.absoluteFill, !isAppHidden && styles.untouchable]}
      >
        <sheet.ActionSheetProvider ref={library} {...props}>
          <AfterRenderRunner />
        </sheet.ActionSheetProvider>
      </View>
    </Context>
  );
}

/** Closes the open action sheet, if any. Call it when the user leaves the screen that has opened the sheet. */
export function closeActionSheet(): void {
  if (!endSheet) return;
  if (os === 'ios') {
    ActionSheetIOS.dismissActionSheet();
    endSheet();
  } else {
    // On Android, `@expo/react-native-action-sheet` has no function to close a sheet, but this event closes the sheet.
    DeviceEventEmitter.emit('hardwareBackPress');
  }
}

const styles = StyleSheet.create({
  app: { flex: 1 },
  untouchable: { pointerEvents: 'none' },
});
