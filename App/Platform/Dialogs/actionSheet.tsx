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
// biome-ignore lint/correctness/useReactNativePlatformComponents: Android has it too, and never calls it
import { ActionSheetIOS, DeviceEventEmitter, StyleSheet, View } from 'react-native';
import { onBackButton } from '../Input/backButton';
import { os } from '../os';
import { AfterRenderHost, runAfterRender } from '../runAfterRender';

type Sheets = ReturnType<typeof sheet.useActionSheet>;

const Context = createContext<Sheets>({ showActionSheetWithOptions() {} });

export const useActionSheet = () => use(Context);

/** Ends what the open sheet has begun, and answers for it; without a sheet there is none. */
let end: ((index?: number) => void) | undefined;

type Props = Omit<ComponentProps<typeof sheet.ActionSheetProvider>, 'ref' | 'children'> & {
  children: ReactNode;
};

/**
 * The app stands beside the library, not in it: there Android would take all screens off and put them back
 * whenever a sheet comes or goes.
 */
export function ActionSheetProvider({ children, ...props }: Props) {
  const library = useRef<sheet.ActionSheetProviderRef>(null);
  /** An iPhone covers the app by itself. */
  const [isCovered, setCovered] = useState(false);
  const sheets = useMemo<Sheets>(
    () => ({
      showActionSheetWithOptions(options, callback) {
        // Over an open sheet Android opens no other, and never answers.
        if (end && os === 'android') return callback(options.cancelButtonIndex);
        // An iPhone says nothing of a sheet that it could not show.
        end?.();
        // While Android's sheet comes or goes, the back button would reach the screen below.
        const stopListening = onBackButton(() => true);
        setCovered(os === 'android');
        end = (index = options.cancelButtonIndex) => {
          end = undefined;
          stopListening();
          setCovered(false);
          void callback(index);
        };
        library.current?.showActionSheetWithOptions(options, (index) =>
          // What the answer opens needs the sheet: the library still has to take it away.
          runAfterRender(() => end?.(index)),
        );
      },
    }),
    [],
  );
  // Android can draw the app anew while a sheet is open.
  useEffect(() => () => end?.(), []);
  return (
    <Context value={sheets}>
      <View collapsable={false} aria-hidden={isCovered} style={styles.app}>
        {children}
      </View>
      <View collapsable={false} style={[StyleSheet.absoluteFill, !isCovered && styles.untouchable]}>
        <sheet.ActionSheetProvider ref={library} {...props}>
          <AfterRenderHost />
        </sheet.ActionSheetProvider>
      </View>
    </Context>
  );
}

/** The reader leaves the screen that the question was about. */
export function closeActionSheet(): void {
  if (!end) return;
  if (os === 'ios') {
    ActionSheetIOS.dismissActionSheet();
    end();
  } else {
    // Android's sheet hears nothing else.
    DeviceEventEmitter.emit('hardwareBackPress');
  }
}

const styles = StyleSheet.create({
  app: { flex: 1 },
  untouchable: { pointerEvents: 'none' },
});
