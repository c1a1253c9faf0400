import { initialWindowMetrics } from 'react-native-safe-area-context';

/** What the phone's own bars and its notch take of the screen, at the top and at the bottom. */
export const safeArea: { readonly top: number; readonly bottom: number } =
  initialWindowMetrics?.insets ?? { top: 0, bottom: 0 };
