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
import { AfterRenderHost, runAfterRender } from '../runAfterRender';

type ActionSheetApi = ReturnType<typeof sheet.useActionSheet>;

const Context = createContext<ActionSheetApi>({ showActionSheetWithOptions() {} });

export const useActionSheet = () => use(Context);

/** Cleans up after the open sheet and calls its callback, by default with "cancel". Undefined if none is open. */
let endSheet: ((index?: number) => void) | undefined;

type Props = Omit<ComponentProps<typeof sheet.ActionSheetProvider>, 'ref' | 'children'> & {
  children: ReactNode;
};

/**
 * The app is a sibling of the library's provider, not a child. Otherwise Android would unmount and remount
 * all screens whenever a sheet opens or closes.
 */
export function ActionSheetProvider({ children, ...props }: Props) {
  const library = useRef<sheet.ActionSheetProviderRef>(null);
  /** Hides the app from screen readers on Android. iOS does so by itself. */
  const [isAppHidden, setIsAppHidden] = useState(false);
  const api = useMemo<ActionSheetApi>(
    () => ({
      showActionSheetWithOptions(options, callback) {
        // While a sheet is open, the library ignores further ones on Android and never calls back.
        if (endSheet && os === 'android') return callback(options.cancelButtonIndex);
        // iOS doesn't report if a sheet could not be shown, so the last one may still count as open.
        endSheet?.();
        // While Android's sheet is animating, the back button would reach the screen below.
        const stopListening = onBackButton(() => true);
        setIsAppHidden(os === 'android');
        endSheet = (index = options.cancelButtonIndex) => {
          endSheet = undefined;
          stopListening();
          setIsAppHidden(false);
          void callback(index);
        };
        library.current?.showActionSheetWithOptions(options, (index) =>
          // The callback may open another sheet, so the library has to remove this one first.
          runAfterRender(() => endSheet?.(index)),
        );
      },
    }),
    [],
  );
  // Android can recreate the app's views while a sheet is open.
  useEffect(() => () => endSheet?.(), []);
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
          <AfterRenderHost />
        </sheet.ActionSheetProvider>
      </View>
    </Context>
  );
}

/** Call this when the user leaves the screen that has opened the sheet. */
export function closeActionSheet(): void {
  if (!endSheet) return;
  if (os === 'ios') {
    ActionSheetIOS.dismissActionSheet();
    endSheet();
  } else {
    // On Android the library only closes the sheet on this event.
    DeviceEventEmitter.emit('hardwareBackPress');
  }
}

const styles = StyleSheet.create({
  app: { flex: 1 },
  untouchable: { pointerEvents: 'none' },
});
