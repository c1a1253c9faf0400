/*
 * Draws one bordered card and tells its owner which part was pressed. The thumbnail has its own
 * press handler inside the pressable card, so a press on it counts as 'Image' and a press
 * elsewhere on the card as 'Text'.
 */
import { Pressable } from 'react-native';
import { cardTitleProps } from '@/Components/cardTitleProps';
import { CardThumbnail } from '@/Components/Images/CardThumbnail';
import { LinkText } from '@/Components/Text/LinkText';
import { ListItemPressType } from '@/News';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = {
  cover: string;
  title: string;
  /** The programme's color. */
  color: string;
  /**
   * The card doesn't navigate or track by itself; the owner does both with this target.
   */
  onPress: (target: (typeof ListItemPressType)['Image' | 'Text']) => void;
};

/** A thumbnail above a title. The card fills the available width. */
export function OttSmallVideoCard({ cover, title, color, onPress }: Props) {
  const style = useThemeStyle(styles);
  return (
    <Pressable
      accessible={false}
      onPress={() => onPress(ListItemPressType.Text)}
      style={[style.card, { borderColor: color }]}
    >
      <CardThumbnail
        size="small"
        uri={cover}
        onPress={() => onPress(ListItemPressType.Image)}
        style={style.cover}
      />
      <LinkText {...cardTitleProps} allowFontScaling={false} numberOfLines={3} style={style.title}>
        {title}
      </LinkText>
    </Pressable>
  );
}

/**
 * The cover takes the full width, and the undefined height leaves the height to `aspectRatio`: a
 * cover 160 wide becomes 90 high. The thick bottom border shows the programme's color, which is
 * added at render time.
 */
const styles = StyleFactory.createStyle(({ colors, getValue }) => ({
  card: {
    padding: 8,
    borderWidth: 1,
    borderBottomWidth: 6,
    borderRadius: 4,
    backgroundColor: getValue({ light: 'white', dark: colors.foreground }),
  },
  cover: { width: '100%', height: undefined, aspectRatio: 16 / 9, marginBottom: 8 },
  title: {
    marginBottom: 8,
    fontSize: 16,
    lineHeight: 20,
    color: getValue({ light: 'black', dark: colors.primaryText }),
  },
}));
