import { View } from 'react-native';
import { Spinner } from './Spinner';

type Props = {
  /** If false, only the space remains: a spinner uses power even if it is off-screen. */
  isLoading?: boolean;
};

/** Ends a list that has more pages. */
export const ListLoadingFooter = ({ isLoading = true }: Props) => (
  <View style={{ height: 60, justifyContent: 'center', alignItems: 'center' }}>
    {isLoading && <Spinner />}
  </View>
);
