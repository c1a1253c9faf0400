import { StyleSheet, Text } from 'react-native';
import { testProps } from '@/Components/testProps';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import type { Place } from './ViewerPage';

/** "3/10" */
export const PageCounter = ({ place: { number, total } }: { place: Place }) => (
  <Text
    allowFontScaling={false}
    style={styles.counter}
    {...testProps(`gallery-pagingInfo${number}-text`)}
  >
    {number}/{total}
  </Text>
);

const styles = StyleSheet.create({
  counter: { ...CommonStyles.meta1, color: Colors.whiteTransparent },
});
