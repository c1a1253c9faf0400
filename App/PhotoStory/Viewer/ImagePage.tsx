import { StyleSheet } from 'react-native';
import { getSizedImageUrl } from '@/Components/Images/MediaHelpers';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import type { PageOf } from './ViewerPage';
import { ZoomView, type ZoomViewProps } from './ZoomView';
import { fitToViewport, type Size } from './zoom';

type Props = Omit<ZoomViewProps, 'layout' | 'children'> & {
  page: PageOf<'image'>;
  viewport: Size;
};

/** Maximum ratio of height to width. Some phones can't display taller images at full resolution. */
const MAX_FULL_RESOLUTION_RATIO = 10;

/** A zoomable image. If the size of the image is known, its area is reserved during loading. */
export function ImagePage({ page, viewport, ...zoomProps }: Props) {
  const { image, isCropped, placeholderSize = 'large' } = page;
  const size = isCropped
    ? { width: viewport.width, height: (viewport.width * 9) / 16 }
    : fitToViewport(image, viewport);
  const hasKnownSize = isCropped || size !== viewport;
  return (
    <ZoomView layout={{ image: size, viewport }} {...zoomProps}>
      <RemoteImage
        source={{
          uri: getSizedImageUrl(image, 'gallery'),
          thumbnailUrl: getSizedImageUrl(image, placeholderSize),
        }}
        defaultSource={Images.thumbPlaceHolder_l}
        accessibilityLabel={image.caption}
        resizeMode={hasKnownSize ? 'cover' : 'contain'}
        isZoomable={
          hasKnownSize && !isCropped && size.height < MAX_FULL_RESOLUTION_RATIO * size.width
        }
        style={[hasKnownSize && styles.image, size]}
      />
    </ZoomView>
  );
}

const styles = StyleSheet.create({
  image: { backgroundColor: Colors.steel1 },
});
