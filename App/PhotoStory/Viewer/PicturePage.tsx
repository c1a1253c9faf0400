import { lazy, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { getPictureUrl } from '@/Components/Pictures/MediaHelpers';
import { RemoteImage } from '@/Components/Pictures/RemoteImage';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import type { PageOf } from './ViewerPage';
import type { ZoomViewProps } from './ZoomView';
import { fitted, type Size } from './zoom';

/** Browsers load the code that hears gestures by itself: it is large, and most readers open no picture. */
export const loadZoom = async () => ({ default: (await import('./ZoomView')).ZoomView });
const ZoomView = lazy(loadZoom);

type Props = Omit<ZoomViewProps, 'framed' | 'children'> & { page: PageOf<'picture'>; frame: Size };

/** A picture in its frame, which is there before it. */
export function PicturePage({ page, frame, ...zoom }: Props) {
  const { picture, isCut, seen = 'large' } = page;
  const size = isCut
    ? { width: frame.width, height: (frame.width * 9) / 16 }
    : fitted(picture, frame);
  const isMeasured = isCut || size !== frame;
  const shown = (
    <RemoteImage
      source={{
        uri: getPictureUrl(picture, 'gallery'),
        thumbnailUrl: getPictureUrl(picture, seen),
      }}
      defaultSource={Images.thumbPlaceHolder_l}
      accessibilityLabel={picture.caption}
      // Where nobody knows its size, it finds its own place in the frame.
      resizeMode={isMeasured ? 'cover' : 'contain'}
      style={[isMeasured && styles.picture, size]}
    />
  );
  return (
    <Suspense fallback={<View style={styles.still}>{shown}</View>}>
      <ZoomView framed={{ picture: size, frame }} {...zoom}>
        {shown}
      </ZoomView>
    </Suspense>
  );
}

const styles = StyleSheet.create({
  still: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  picture: { backgroundColor: Colors.steel1 },
});
