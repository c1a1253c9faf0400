/*
 * Parses a gallery and lays its pictures out in rows whose tile sizes depend on how many there
 * are. `GalleryBlock` hands a lone picture to `BlockPicture`; otherwise it looks up a layout,
 * deals the pictures to the tiles in order and renders a `GalleryTile` for each. A tap on a tile
 * opens its picture by `media_id`. Tile sizes are worked out once from the screen width, when the
 * module loads.
 */
import { Pressable, Text, View } from 'react-native';
import { fields, list, optional, type Read } from '@/Backend/read';
import { getMediaImageUrl, type Media } from '@/Components/Pictures/MediaHelpers';
import { RemoteImage } from '@/Components/Pictures/RemoteImage';
import { readMedia } from '@/Components/Pictures/readMedia';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Fonts } from '@/Themes/Fonts';
import { Images } from '@/Themes/Images';
import { MediaSizes } from '@/Themes/MediaSizes';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { useOpenPicture } from './BlockHost';
import { BlockPicture } from './BlockPicture';

export const readGallery = fields({ images: optional(list(readMedia), []) });

/**
 * `layouts` needs an entry for this number, because longer galleries are clamped to it. Without
 * one, they would render nothing.
 */
const AT_MOST = 5;

type Tile = 'full' | 'half' | 'third';

/** How many pictures stand in each row, by how many there are. */
const layouts: Partial<Record<number, readonly (readonly Tile[])[]>> = {
  2: [['half', 'half']],
  3: [['full'], ['half', 'half']],
  4: [['full'], ['third', 'third', 'third']],
  5: [
    ['half', 'half'],
    ['third', 'third', 'third'],
  ],
};

/** Up to five pictures in a grid; a number on the last tells how many more there are. */
export function GalleryBlock({ content: { images } }: { content: Read.Of<typeof readGallery> }) {
  const style = useThemeStyle(styles);
  const [only] = images;
  if (images.length === 1 && only) return <BlockPicture picture={only} />;
  const rows = layouts[Math.min(images.length, AT_MOST)];
  // One picture has already returned above, so it is an empty gallery that finds no layout here.
  if (!rows) return null;
  // Counts on across the rows, so pictures keep their order. With four, the full tile takes index
  // 0 and the thirds take 1, 2 and 3. `at` must be read before `next++` moves on.
  let next = 0;
  const placed = rows.map((tiles) =>
    tiles.map((tile) => ({ tile, at: next, picture: images[next++] })),
  );
  // Zero or negative when everything fits. Eight pictures give 3, so the fifth tile shows its own
  // picture under "+3".
  const hidden = images.length - AT_MOST;
  return (
    <View style={style.grid}>
      {placed.map((tiles, row) => (
        <View key={`row ${String(row)}`} style={style.row}>
          {tiles.map(
            ({ tile, at, picture }) =>
              picture && (
                <GalleryTile
                  key={at}
                  tile={tile}
                  picture={picture}
                  placeholder={rows.length === 1 || tile === 'full' ? 'l' : 'square'}
                  more={at === AT_MOST - 1 ? hidden : 0}
                />
              ),
          )}
        </View>
      ))}
    </View>
  );
}

/**
 * `more` is the number on the cover; at 0 the tile has no cover.
 */
type TileProps = { tile: Tile; picture: Media; placeholder: 'l' | 'square'; more: number };

function GalleryTile({ tile, picture, placeholder, more }: TileProps) {
  const style = useThemeStyle(styles);
  const openPicture = useOpenPicture();
  return (
    <Pressable
      role="img"
      accessibilityLabel={picture.caption}
      onPress={() => openPicture(picture.media_id)}
      style={style[tile]}
    >
      <RemoteImage
        source={{
          uri: getMediaImageUrl(picture, tile === 'full' ? MediaSizes.W640 : MediaSizes.W320),
        }}
        defaultSource={Images[`thumbPlaceHolder_${placeholder}`]}
        style={style.picture}
      />
      {more > 0 && (
        <View style={style.cover}>
          <Text allowFontScaling={false} style={style.count}>
            +{more}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

/**
 * The space between tiles is taken off before dividing, and `space-between` in the row style hands
 * it back as gaps. With a `width` of 300 and a `galleryImageSpace` of 6, a half is 147 and a third
 * is 96. The vertical gap is `imageSpace` instead.
 */
const { articleDetail, imageSpace, screenWidth } = Metrics;
const width = screenWidth - 2 * articleDetail.blockHorizontalMargin;
const square = (side: number) => ({ width: side, height: side });
const half = (width - articleDetail.galleryImageSpace) / 2;
const third = (width - 2 * articleDetail.galleryImageSpace) / 3;

const styles = StyleFactory.createStyle(({ colors }) => ({
  grid: {
    ...ApplicationStyles.block.marginBottom,
    gap: imageSpace,
    marginHorizontal: articleDetail.blockHorizontalMargin,
  },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  full: { width, height: Math.trunc((9 * width) / 16), backgroundColor: colors.imageBackground },
  half: { ...square(half), backgroundColor: colors.imageBackground },
  third: { ...square(third), backgroundColor: colors.imageBackground },
  picture: { width: '100%', height: '100%' },
  cover: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#00000066',
  },
  count: { ...Fonts.style.h1, color: '#ffffff' },
}));
