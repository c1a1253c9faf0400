/*
 * Renders a title and an optional footer in a column beside a small thumbnail, inside the shared
 * ListItem frame. A press on the frame and a press on the thumbnail go to the same callback,
 * onPressItem, but with a different first argument. The test IDs combine the screen name with
 * listIndex, so the index has to be unique within a screen.
 */
import { StyleSheet, View } from 'react-native';
import { CardThumbnail } from '@/Components/Images/CardThumbnail';
import { testProps } from '@/Components/testProps';
import { ListItemPressType } from '@/News';
import { Metrics } from '@/Themes/Metrics';
import { CardTitle } from '../cards/CardTitle';
import { ImageBadge } from '../cards/ImageBadge';
import type { ItemProps } from './itemProps';
import { ListItem } from './ListItem';
import { ListItemFooter } from './ListItemFooter';

type Props = ItemProps & {
  imageUri?: string;
  isImageRight?: boolean;
  /** Prefix of the test IDs of the title and the image. */
  testIdScreenName?: string;
};

/** A list item with the title beside a small image. */
export function NormalImageListItem({
  title,
  titleColor,
  listIndex,
  testIdScreenName = 'articleList',
  imageUri,
  isImageRight = false,
  isPhotoStory,
  imageCount,
  video,
  footer,
  hasSeparator,
  onPressItem,
}: Props) {
  // The first argument of onPressItem names the part that was tapped, the second the layout of the
  // item. Without a callback, taps do nothing.
  const { Image, Text, NormalImage } = ListItemPressType;
  return (
    <ListItem hasSeparator={hasSeparator} onPress={() => onPressItem?.(Text, NormalImage)}>
      <View style={[styles.row, isImageRight && styles.reversed]}>
        <View style={styles.image}>
          <CardThumbnail
            size="small"
            uri={imageUri}
            {...testProps(`${testIdScreenName}-articleTitle${listIndex}-image`)}
            onPress={() => onPressItem?.(Image, NormalImage)}
          >
            <ImageBadge isPhotoStory={isPhotoStory} imageCount={imageCount} video={video} />
          </CardThumbnail>
        </View>
        <View style={styles.text}>
          <CardTitle
            title={title}
            listIndex={listIndex}
            screen={testIdScreenName}
            numberOfLines={3}
            style={titleColor !== undefined && { color: titleColor }}
          />
          {footer && <ListItemFooter {...footer} />}
        </View>
      </View>
    </ListItem>
  );
}

/**
 * The text column is exactly as high as the small image. Together with space-between, this puts
 * the title at the top edge of the image and the footer at its bottom edge.
 */
const { smallImageHeight } = Metrics.listItem;

/**
 * The image comes first in the element tree in both layouts; isImageRight just reverses the
 * direction of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  reversed: { flexDirection: 'row-reverse' },
  image: { marginLeft: 12 },
  text: {
    flex: 1,
    height: smallImageHeight,
    marginHorizontal: 12,
    justifyContent: 'space-between',
  },
});
