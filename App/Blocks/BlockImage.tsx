import { Pressable, Text, View } from 'react-native';
import {
  getFullScreenWidthDimensions,
  getMediaImageUrl,
  type Media,
} from '@/Components/Images/MediaHelpers';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Images } from '@/Themes/Images';
import { MediaSizes } from '@/Themes/MediaSizes';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { typeface } from '@/Themes/typeface';
import { useOpenImage } from './BlockContext';
import { fontSizeStyleForCaption, useFontScale } from './fontScale';

/** A picture as wide as the screen. Its frame stands before it has come, so that no text jumps. */
export function BlockImage({ picture }: { picture: Media }) {
  const style = useThemeStyle(styles);
  const size = fontSizeStyleForCaption(useFontScale());
  const openPicture = useOpenImage();
  const { caption, media_id, width = 0, height = 0 } = picture;
  const uri = getMediaImageUrl(picture, MediaSizes.W640);
  return (
    <Pressable
      role="img"
      accessibilityLabel={caption}
      onPress={() => openPicture(media_id)}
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

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  frame: { backgroundColor: colors.skeletonColor },
  caption: {
    ...style.p2,
    ...typeface('PingFangSC-Regular'),
    color: colors.secondaryText,
    marginTop: 8,
    marginHorizontal: Metrics.articleDetail.blockHorizontalMargin,
  },
}));
