import type { ReactNode } from 'react';
import {
  initialWindowMetrics,
  SafeAreaInsetsContext,
  SafeAreaProvider,
} from 'react-native-safe-area-context';

/** The safe area insets, available once `WaitForSafeAreaInsets` has rendered its children. */
export let safeArea: { readonly top: number; readonly bottom: number } = { top: 0, bottom: 0 };

/** Renders the app once the safe area insets are known. The app reads the insets only once, at launch. */
export const WaitForSafeAreaInsets = ({ children: renderApp }: { children: () => ReactNode }) => (
  <SafeAreaProvider initialMetrics={initialWindowMetrics}>
    <SafeAreaInsetsContext.Consumer>
      {(insets) => {
        safeArea = insets ?? safeArea;
        return renderApp();
      }}
    </SafeAreaInsetsContext.Consumer>
  </SafeAreaProvider>
);
