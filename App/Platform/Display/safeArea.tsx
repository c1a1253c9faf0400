import type { ReactNode } from 'react';
import {
  initialWindowMetrics,
  SafeAreaInsetsContext,
  SafeAreaProvider,
} from 'react-native-safe-area-context';

/** What the phone's own bars and its notch take of the screen, at the top and at the bottom. */
export let safeArea: { readonly top: number; readonly bottom: number } = { top: 0, bottom: 0 };

/** Draws the app once its window is laid out: the app takes its measures only once, as it starts. */
export const SafeAreaGate = ({ children: draw }: { children: () => ReactNode }) => (
  <SafeAreaProvider initialMetrics={initialWindowMetrics}>
    <SafeAreaInsetsContext.Consumer>
      {(insets) => {
        safeArea = insets ?? safeArea;
        return draw();
      }}
    </SafeAreaInsetsContext.Consumer>
  </SafeAreaProvider>
);
