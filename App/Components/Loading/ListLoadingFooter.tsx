import { View } from 'react-native';
import { Spinner } from './Spinner';

type Props = {
  /** If false, the footer is empty but keeps its height. A spinner uses power even if it is off-screen. */
  isLoading?: boolean;
};

/** The footer of a list that has more pages to load. */
export const ListLoadingFooter = ({ isLoading = true }: Props) => (
  <View style={{ height: 60, justifyContent: 'center', alignItems: 'center' }}>
    {isLoading && <Spinner />}
  </View>
);
