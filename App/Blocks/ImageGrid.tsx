/*
 * Lays out images in rows of full, half and third tiles, chosen by the number of images. The
 * component looks up the rows, deals the images to the tiles in order and reports taps through
 * `onPress`, leaving it to the caller what a tap does. Images beyond the limit get no tile and are
 * only counted on the last one. Tile widths are computed once from the screen width, when the
 * module loads; the height of full tiles is set at render time from `wideRatio`.
 */
import { Pressable, type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { getMediaImageUrl, type Media } from '@/Components/Images/MediaHelpers';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { useTranslate } from '@/I18n/translator';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { Fonts } from '@/Themes/Fonts';
import { Images } from '@/Themes/Images';
import { MediaSizes } from '@/Themes/MediaSizes';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/**
 * Must have an entry in `layouts`, since longer lists are clamped to this number and a missing
 * entry renders nothing.
 */
const MAX_IMAGES = 5;

type Tile = 'full' | 'half' | 'third';

/** The tile sizes in each row of the grid, keyed by the number of images. */
const layouts: Partial<Record<number, readonly (readonly Tile[])[]>> = {
  1: [['full']],
  2: [['half', 'half']],
  3: [['full'], ['half', 'half']],
  4: [['full'], ['third', 'third', 'third']],
  5: [
    ['half', 'half'],
    ['third', 'third', 'third'],
  ],
};

type Props = {
  images: readonly Media[];
  /** The height of a full-width tile, relative to its width. */
  wideRatio?: number;
  /** Shown in each tile until its image has loaded. */
  placeholder?: BundledImage;
  /** If true, full-width tiles show a smaller version of their image while it loads. */
  hasThumbnails?: boolean;
  /** Called when the user taps an image. `isMore` is true for the tile that shows the number of hidden images. */
  onPress: (image: Media, at: number, isMore: boolean) => void;
  /**
   * Applied after the grid's own style, so it can override the gap and the horizontal margins.
   * Tile widths don't follow such a change, because they are derived from the default margins.
   */
  style?: StyleProp<ViewStyle>;
};

/** A grid of up to five images. The last tile shows the number of hidden images. */
export function ImageGrid({
  images,
  wideRatio = 9 / 16,
  placeholder,
  hasThumbnails = false,
  onPress,
  style: customStyle,
}: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  // Seven images use the layout for five. An empty list has no layout, so the grid renders
  // nothing.
  const rows = layouts[Math.min(images.length, MAX_IMAGES)];
  if (!rows) return null;
  // Runs on across rows instead of restarting in each. With three images, the full tile gets index
  // 0 and the halves get 1 and 2. `at` has to be read before the increment in the same object.
  let nextIndex = 0;
  const tileRows = rows.map((tiles) =>
    tiles.map((tile) => ({ tile, at: nextIndex, image: images[nextIndex++] })),
  );
  const hiddenCount = images.length - MAX_IMAGES;
  return (
    <View style={[style.grid, customStyle]}>
      {tileRows.map((tiles, row) => (
        <View key={`row ${String(row)}`} style={style.row}>
          {tiles.map(({ tile, at, image }) => {
            if (!image) return null;
            const isWide = tile === 'full';
            // Only the fifth tile can show a count. With seven images it shows "+2" over its own
            // image, and `onPress` gets `isMore` as true. With exactly five, the count is 0 and
            // the tile acts like the others.
            const more = at === MAX_IMAGES - 1 && hiddenCount > 0 ? hiddenCount : 0;
            // Two images form a single row, so both half tiles use the large placeholder although
            // they are square.
            const placeholderSize = rows.length === 1 || isWide ? 'l' : 'square';
            return (
              <Pressable
                key={at}
                role="img"
                accessibilityLabel={image.caption || `${t('gallery')} ${at + 1}`}
                onPress={() => onPress(image, at, more > 0)}
                style={[style[tile], isWide && { height: Math.trunc(width * wideRatio) }]}
              >
                <RemoteImage
                  source={{
                    uri: getMediaImageUrl(image, isWide ? MediaSizes.W640 : MediaSizes.W320),
                    thumbnailUrl:
                      hasThumbnails && isWide
                        ? getMediaImageUrl(image, MediaSizes.W320)
                        : undefined,
                  }}
                  defaultSource={placeholder ?? Images[`thumbPlaceHolder_${placeholderSize}`]}
                  style={style.image}
                />
                {more > 0 && (
                  <View style={style.overlay}>
                    <Text allowFontScaling={false} style={style.count}>
                      +{more}
                    </Text>
                  </View>
                )}
              </Pressable>
            );
          })}
        </View>
      ))}
    </View>
  );
}

/**
 * Gaps are subtracted before dividing, and `space-between` spreads them between the tiles again.
 * If `width` is 300 and `galleryImageSpace` is 6, halves are 147 wide and thirds 96.
 */
const { articleDetail, imageSpace, screenWidth } = Metrics;
const width = screenWidth - 2 * articleDetail.blockHorizontalMargin;
const createSquareStyle = (side: number) => ({ width: side, height: side });
const half = (width - articleDetail.galleryImageSpace) / 2;
const third = (width - 2 * articleDetail.galleryImageSpace) / 3;

/**
 * `full` has no height here, because it depends on `wideRatio`. The default ratio turns a width of
 * 300 into 168.75, truncated to 168.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  grid: { gap: imageSpace, marginHorizontal: articleDetail.blockHorizontalMargin },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  full: { width, backgroundColor: colors.imageBackground },
  half: { ...createSquareStyle(half), backgroundColor: colors.imageBackground },
  third: { ...createSquareStyle(third), backgroundColor: colors.imageBackground },
  image: { width: '100%', height: '100%' },
  overlay: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#00000066',
  },
  count: { ...Fonts.style.h1, color: '#ffffff' },
}));
