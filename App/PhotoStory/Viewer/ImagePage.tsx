import { StyleSheet } from 'react-native';
import { getSizedImageUrl } from '@/Components/Images/MediaHelpers';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import type { PageOf } from './ViewerPage';
import { ZoomView, type ZoomViewProps } from './ZoomView';
import { fitted, type Size } from './zoom';

type Props = Omit<ZoomViewProps, 'framed' | 'children'> & { page: PageOf<'picture'>; frame: Size };

/** So many times as high as wide, and some phones can't draw it in one piece unless it is made smaller. */
const TOO_LONG = 10;

/** A picture in its frame, which is there before it. */
export function PicturePage({ page, frame, ...zoom }: Props) {
  const { picture, isCut, seen = 'large' } = page;
  const size = isCut
    ? { width: frame.width, height: (frame.width * 9) / 16 }
    : fitted(picture, frame);
  const isMeasured = isCut || size !== frame;
  return (
    <ZoomView framed={{ picture: size, frame }} {...zoom}>
      <RemoteImage
        source={{
          uri: getSizedImageUrl(picture, 'gallery'),
          thumbnailUrl: getSizedImageUrl(picture, seen),
        }}
        defaultSource={Images.thumbPlaceHolder_l}
        accessibilityLabel={picture.caption}
        // Where nobody knows its size, it finds its own place in the frame.
        resizeMode={isMeasured ? 'cover' : 'contain'}
        isZoomable={isMeasured && !isCut && size.height < TOO_LONG * size.width}
        style={[isMeasured && styles.picture, size]}
      />
    </ZoomView>
  );
}

const styles = StyleSheet.create({
  picture: { backgroundColor: Colors.steel1 },
});
