import { View } from 'react-native';
import { Spinner } from './Spinner';

type Props = {
  /** What comes next is on its way. Else only its room stays: a sign that turns far out of sight costs power, too. */
  isLoading?: boolean;
};

/** Ends a list while more of it is to come. */
export const ListLoadingFooter = ({ isLoading = true }: Props) => (
  <View style={{ height: 60, justifyContent: 'center', alignItems: 'center' }}>
    {isLoading && <Spinner />}
  </View>
);
