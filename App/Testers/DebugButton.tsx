/*
 * Renders the shared `Button` in the style of the tester screens, with the title as both its label
 * and its visible text.
 */
import { StyleSheet, Text } from 'react-native';
import { Button } from '@/Components/Button';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';

type Props = { title: string; onPress: () => void };

export const DebugButton = ({ title, onPress }: Props) => (
  <Button label={title} onPress={onPress} style={styles.box}>
    <Text allowFontScaling={false} style={styles.title}>
      {title}
    </Text>
  </Button>
);

/**
 * The box's own margins and color must follow the spread, because the later of two equal keys
 * wins.
 */
const styles = StyleSheet.create({
  box: {
    ...ApplicationStyles.commonButton.commonButtonContainer,
    marginTop: 20,
    marginHorizontal: 0,
    backgroundColor: Colors.blue500,
  },
  title: CommonStyles.btn12SolidBtn,
});
