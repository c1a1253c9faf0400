import { View } from 'react-native';
import { Spinner } from './Spinner';

/** Ends a list while more of it is to come. */
export const ListLoadingFooter = () => (
  <View style={{ height: 60, justifyContent: 'center', alignItems: 'center' }}>
    <Spinner />
  </View>
);
