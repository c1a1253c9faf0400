import { View } from 'react-native';
import { Spinner } from './Spinner';

type Props = {
  /** Shows a spinner. Pass false while nothing is loading, because a spinner uses power even off-screen. */
  isLoading?: boolean;
};

/** The footer of a list that has more pages to load. */
export const ListLoadingFooter = ({ isLoading = true }: Props) => (
  <View style={{ height: 60, justifyContent: 'center', alignItems: 'center' }}>
    {isLoading && <Spinner />}
  </View>
);
