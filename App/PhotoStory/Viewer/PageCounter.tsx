/*
 * Renders a page's number and total as text that ignores the system font size, and puts the number
 * into the test ID so that each position can be found separately.
 */
import { StyleSheet, Text } from 'react-native';
import { testProps } from '@/Components/testProps';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import type { PagePosition } from './ViewerPage';

/** Shows the position as "3/10". */
export const PageCounter = ({ position: { number, total } }: { position: PagePosition }) => (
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
