/*
 * Draws search terms as bordered labels, and the heading row that goes above such a list. The row
 * measures are constants because `getLabelListHeight` calculates with the same values that the
 * styles use, so a caller can compare a measured height with a number of rows.
 */
import { Text, View, type ViewProps } from 'react-native';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedImage } from '@/Themes/ThemedImage';
import { ThemeImages } from '@/Themes/ThemeImages';

type Props = Pick<ViewProps, 'onLayout'> & {
  /**
   * Needs distinct terms, because each term is also the React key of its label.
   */
  items: readonly string[];
  /**
   * Gets the plain term in both modes; the list itself removes nothing.
   */
  onPressItem: (item: string) => void;
  /** If true, each label shows a remove icon. `onPressItem` should then remove the item. */
  isRemoving?: boolean;
};

/**
 * Two rows take 10 + 2 × 34 + 1 × 16 = 94 points, three rows take 10 + 3 × 34 + 2 × 16 = 144.
 */
const PADDING_TOP = 10;
/**
 * Holds for each label because its text stays on one line and ignores the system font size.
 */
const LABEL_HEIGHT = 34;
/**
 * Separates labels within a row as well as the rows. No gap follows the last row, hence `rows - 1`
 * in the formula.
 */
const GAP = 16;

/** Returns the height of a `LabelList` with this number of rows. */
export const getLabelListHeight = (rows: number) =>
  PADDING_TOP + rows * LABEL_HEIGHT + (rows - 1) * GAP;

/** Search terms as buttons that wrap into rows. */
export function LabelList({ items, onPressItem, isRemoving = false, onLayout }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  return (
    <View style={style.rows} onLayout={onLayout}>
      {items.map((item) => (
        <Button
          key={item}
          label={isRemoving ? `${t('screenReader.clear')} ${item}` : item}
          style={style.label}
          // The remove icon overlaps the corner of the label, so extend the touch area there.
          hitSlop={isRemoving ? { top: 8, right: 8 } : undefined}
          onPress={() => onPressItem(item)}
          {...testProps(`search-label-${item}`)}
        >
          <Text numberOfLines={1} allowFontScaling={false} style={style.text}>
            {item}
          </Text>
          {isRemoving && <ThemedImage source={ThemeImages.clear} style={style.removeIcon} />}
        </Button>
      ))}
    </View>
  );
}

/**
 * The button depends on `rightButton` alone: without that text, `onRightButtonTap` is never used.
 */
type HeaderProps = { title: string; rightButton?: string; onRightButtonTap?: () => void };

export function ListHeader({ title, rightButton, onRightButtonTap }: HeaderProps) {
  const style = useThemeStyle(styles);
  return (
    <View style={style.header}>
      <Text role="heading" allowFontScaling={false} style={style.title}>
        {title}
      </Text>
      {rightButton !== undefined && (
        <Button label={rightButton} onPress={onRightButtonTap}>
          <Text allowFontScaling={false} style={style.rightButton}>
            {rightButton}
          </Text>
        </Button>
      )}
    </View>
  );
}

/**
 * The remove icon sticks out 8 points, half its size, at the top and right of its label. A parent
 * that clips its content has to leave that space free.
 */
const styles = StyleFactory.createStyle(({ colors, style, getValue }) => ({
  rows: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP, paddingTop: PADDING_TOP },
  label: {
    height: LABEL_HEIGHT,
    maxWidth: '100%',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: getValue({ light: Colors.grey500, dark: colors.foreground2 }),
    backgroundColor: getValue({ light: Colors.white, dark: colors.foreground2 }),
  },
  text: style.p1,
  removeIcon: { position: 'absolute', top: -8, right: -8, width: 16, height: 16 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 20,
  },
  title: {
    ...style.p1Heavy,
    color: getValue({ light: colors.highlight, dark: colors.primaryText }),
  },
  rightButton: { ...style.p2, color: colors.highlight },
}));
