/*
 * Puts a retry button with the network message and a toast container into one view, whose layout
 * comes from the caller's `style`.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { RetryButton } from '@/Components/RetryButton';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';

type Props = { style: StyleProp<ViewStyle>; onRetry: () => void };

/** Replaces a web page that failed to load. */
export const WebPageError = ({ style, onRetry }: Props) => (
  <View style={style}>
    <RetryButton reason="networkIssue" onPress={onRetry} />
    <ToastContainer />
  </View>
);
