import { type ActivityIndicatorProps, View } from 'react-native';
import { Colors } from '@/Themes/Colors';
import { Spinner } from './Spinner';

/** Ends a list while more of it is to come. */
export function ListLoadingFooter({ loadingProps }: { loadingProps?: ActivityIndicatorProps }) {
  return (
    <View style={{ height: 60, justifyContent: 'center', alignItems: 'center' }}>
      <Spinner color={Colors.vx_orange} {...loadingProps} />
    </View>
  );
}
