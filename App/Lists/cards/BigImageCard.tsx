/*
 * Puts a large picture and a two-line title into the shared card container. Props that aren't
 * picked out by name are collected in `footer` and travel through `Card` to its footer. An issue
 * type takes precedence over the photo story flag, so a card that has both only shows the issue
 * badges.
 */
import { StyleSheet } from 'react-native';
import {
  ImageCountBadge,
  IssueBadge,
  IssueBadgeImage,
  PhotoStoryBadgeImage,
} from '@/Components/Images/Badges';
import { CardThumbnail } from '@/Components/Images/CardThumbnail';
import { ListItemPressType } from '@/News';
import { Card } from './Card';
import { CardTitle } from './CardTitle';
import type { CardProps } from './cardProps';

type Props = CardProps & {
  imageUri?: string;
  /** Type of the issue. If set, the card has issue badges. */
  issueType?: string;
};

/** A card with a full-width image and the title below. */
export function BigImageCard({
  title,
  listIndex,
  imageUri,
  issueType,
  isPhotoStory,
  imageCount,
  onPressItem,
  ...footer
}: Props) {
  // The first argument of `onPressItem` tells whether the text or the image was tapped, the second
  // is `BigImage` in both cases. Without a handler, taps do nothing.
  const { Image, Text, BigImage } = ListItemPressType;
  return (
    <Card footer={footer} onPress={() => onPressItem?.(Text, BigImage)}>
      <CardThumbnail size="large" uri={imageUri} onPress={() => onPressItem?.(Image, BigImage)}>
        {issueType ? (
          <>
            <IssueBadge text={issueType} />
            <IssueBadgeImage />
          </>
        ) : (
          isPhotoStory && (
            <>
              <ImageCountBadge count={imageCount} />
              <PhotoStoryBadgeImage />
            </>
          )
        )}
      </CardThumbnail>
      <CardTitle title={title} listIndex={listIndex} numberOfLines={2} style={styles.title} />
    </Card>
  );
}

const styles = StyleSheet.create({ title: { marginHorizontal: 12, marginTop: 10 } });
