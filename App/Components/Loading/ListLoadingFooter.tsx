import { ActivityIndicator, type ActivityIndicatorProps, View } from 'react-native';
import { Colors } from '@/Themes/Colors';

/** Ends a list while more of it is to come. */
export function ListLoadingFooter({ loadingProps }: { loadingProps?: ActivityIndicatorProps }) {
  return (
    <View style={{ height: 60, justifyContent: 'center', alignItems: 'center' }}>
      <ActivityIndicator color={Colors.vx_orange} {...loadingProps} />
    </View>
  );
}
