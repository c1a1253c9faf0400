/*
 * Draws an image and its caption as one pressable block. A tap on either passes the media ID to
 * `useOpenImage`, which uses the page's own callback if there is one and otherwise opens the
 * article's gallery. The two parts are independent: without a URL only the caption appears, and
 * without a caption only the image.
 */
import { Pressable, Text, View } from 'react-native';
import {
  getFullScreenWidthDimensions,
  getMediaImageUrl,
  type Media,
} from '@/Components/Images/MediaHelpers';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Images } from '@/Themes/Images';
import { MediaSizes } from '@/Themes/MediaSizes';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { useOpenImage } from './BlockContext';
import { fontSizeStyleForCaption, useFontScale } from './fontScale';

/** A full-width image. Reserves its final height while it loads, so that the text below doesn't move. */
export function BlockImage({ image }: { image: Media }) {
  const style = useThemeStyle(styles);
  const size = fontSizeStyleForCaption(useFontScale());
  const openImage = useOpenImage();
  // The defaults apply only to undefined sizes, not to null.
  const { caption, media_id, width = 0, height = 0 } = image;
  // If this is empty, the frame is left out too, so no blank colored area remains.
  const uri = getMediaImageUrl(image, MediaSizes.W640);
  return (
    <Pressable
      role="img"
      accessibilityLabel={caption}
      onPress={() => openImage(media_id)}
      style={ApplicationStyles.block.marginBottom}
    >
      {uri && (
        <View style={style.frame}>
          <RemoteImage
            source={{ uri }}
            defaultSource={Images.thumbPlaceHolder_l}
            style={getFullScreenWidthDimensions(width, height)}
          />
        </View>
      )}
      {!!caption && (
        <Text allowFontScaling={false} style={[style.caption, size]}>
          {caption}
        </Text>
      )}
    </Pressable>
  );
}

/**
 * The frame has no size of its own and takes that of the image inside it. In `caption`, later
 * entries win, so the typeface must follow `p2`, and the color must follow both.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  frame: { backgroundColor: colors.skeletonColor },
  caption: {
    ...style.p2,
    ...getTypefaceStyle('PingFangSC-Regular'),
    color: colors.secondaryText,
    marginTop: 8,
    marginHorizontal: Metrics.articleDetail.blockHorizontalMargin,
  },
}));
