import { Pressable, View } from 'react-native';
import { ImageCountBadge, PhotoStoryBadgeImage } from '@/Components/Images/Badges';
import { CardThumbnail } from '@/Components/Images/CardThumbnail';
import { CardFooter, type CardProps, CardTitle } from '@/Lists';
import { ListItemPressType } from '@/News';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = CardProps & {
  imageUri?: string;
  width: number;
  /** Which color of the theme the card has as its background. */
  surface: 'background' | 'foreground';
};

/** A card with the article of a hot comment. */
export function HotCommentCard({
  title,
  listIndex,
  imageUri,
  isPhotoStory,
  imageCount,
  onPressItem,
  width,
  surface,
  ...footer
}: Props) {
  const style = useThemeStyle(styles);
  const { Image, Text, BigImage } = ListItemPressType;
  return (
    // Screen readers focus the title inside, so this element needs no label.
    <Pressable
      accessible={false}
      onPress={() => onPressItem?.(Text, BigImage)}
      style={[style[surface], { width }]}
    >
      <CardThumbnail
        size="large"
        uri={imageUri}
        onPress={() => onPressItem?.(Image, BigImage)}
        style={{ width, height: Math.floor((9 * width) / 16) }}
      >
        {isPhotoStory && (
          <>
            <ImageCountBadge count={imageCount} />
            <PhotoStoryBadgeImage />
          </>
        )}
      </CardThumbnail>
      <View style={style.divider} />
      <CardTitle title={title} listIndex={listIndex} numberOfLines={2} style={style.title} />
      <CardFooter {...footer} style={[style.footer, style[surface]]} />
    </Pressable>
  );
}

const { listItem, xxsmallSpace } = Metrics;

const styles = StyleFactory.createStyle(({ colors }) => ({
  background: { backgroundColor: colors.background },
  foreground: { backgroundColor: colors.foreground },
  divider: { height: 1, marginVertical: 9, backgroundColor: colors.divider },
  // Always two lines high, so that the footers of neighboring cards align.
  title: { height: 2 * listItem.titleLineHeight, marginVertical: xxsmallSpace },
  footer: { height: 30, paddingHorizontal: 0 },
}));
