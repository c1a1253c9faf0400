import { type StyleProp, View, type ViewStyle } from 'react-native';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { TryAgain } from '@/Components/TryAgain';

type Props = { style: StyleProp<ViewStyle>; onTryAgain: () => void };

/** Stands in the place of a web page that can't be loaded. */
export const FailedPage = ({ style, onTryAgain }: Props) => (
  <View style={style}>
    <TryAgain reason="networkIssue" onPress={onTryAgain} />
    <ToastContainer />
  </View>
);
