/*
 * Draws a tappable row with an icon, a text, an optional action and an arrow. The button's label
 * joins both texts, so "History" with the action "View all" becomes "History View all".
 */
import { Image, StyleSheet, Text } from 'react-native';
import { Button } from '@/Components/Button';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';

type Props = {
  icon: BundledImage;
  text: string;
  /** What a tap on the row does, for example "show all transactions". Shown next to `text`. */
  action?: string;
  /**
   * The row doesn't navigate itself, so the caller decides which screen opens and with what
   * parameters.
   */
  onPress: () => void;
};

/** A row of the points screen that opens another screen. */
export const PointsRow = ({ icon, text, action, onPress }: Props) => (
  <Button label={action ? `${text} ${action}` : text} onPress={onPress} style={styles.row}>
    <Image source={icon} style={styles.icon} />
    <Text allowFontScaling={false} style={styles.text}>
      {text}
    </Text>
    {action && (
      <Text allowFontScaling={false} style={styles.action}>
        {action}
      </Text>
    )}
    <Image source={Images.icoGo_new} style={styles.arrow} />
  </Button>
);

/**
 * The text takes up the free width, which keeps the action and the arrow at the right edge even if
 * there is no action. The margin above each row separates it from the content before it.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: Metrics.xsmallSpace,
    padding: Metrics.spaceHorizontal,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.grey500,
    backgroundColor: Colors.white,
  },
  icon: { width: 28, height: 28, marginRight: Metrics.spaceHorizontal },
  text: { ...CommonStyles.display05CellTxtPrimary, flex: 1 },
  action: { ...CommonStyles.btn20CellToggle, color: Colors.steel3 },
  arrow: { width: 16, height: 16, marginLeft: 4 },
});
