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

const AT_MOST = 5;

type Tile = 'full' | 'half' | 'third';

/** How many pictures stand in each row, by how many there are. */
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
  /** Of a tile as wide as the grid: its height, by its width. */
  wideRatio?: number;
  /** Stands in every tile until its picture is there. */
  placeholder?: BundledImage;
  /** Hears which picture was tapped; the last tile also stands for those that have no room. */
  onPress: (picture: Media, at: number, isMore: boolean) => void;
  style?: StyleProp<ViewStyle>;
};

/** Up to five pictures in a grid; a number on the last tells how many more there are. */
export function ImageGrid({
  images: pictures,
  wideRatio = 9 / 16,
  placeholder,
  onPress,
  style: own,
}: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const rows = layouts[Math.min(pictures.length, AT_MOST)];
  if (!rows) return null;
  let next = 0;
  const placed = rows.map((tiles) =>
    tiles.map((tile) => ({ tile, at: next, picture: pictures[next++] })),
  );
  const hidden = pictures.length - AT_MOST;
  return (
    <View style={[style.grid, own]}>
      {placed.map((tiles, row) => (
        <View key={`row ${String(row)}`} style={style.row}>
          {tiles.map(({ tile, at, picture }) => {
            if (!picture) return null;
            const isWide = tile === 'full';
            const more = at === AT_MOST - 1 && hidden > 0 ? hidden : 0;
            const usual = rows.length === 1 || isWide ? 'l' : 'square';
            return (
              <Pressable
                key={at}
                role="img"
                accessibilityLabel={picture.caption || `${t('gallery')} ${at + 1}`}
                onPress={() => onPress(picture, at, more > 0)}
                style={[style[tile], isWide && { height: Math.trunc(width * wideRatio) }]}
              >
                <RemoteImage
                  source={{
                    uri: getMediaImageUrl(picture, isWide ? MediaSizes.W640 : MediaSizes.W320),
                  }}
                  defaultSource={placeholder ?? Images[`thumbPlaceHolder_${usual}`]}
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
          })}
        </View>
      ))}
    </View>
  );
}

const { articleDetail, imageSpace, screenWidth } = Metrics;
const width = screenWidth - 2 * articleDetail.blockHorizontalMargin;
const square = (side: number) => ({ width: side, height: side });
const half = (width - articleDetail.galleryImageSpace) / 2;
const third = (width - 2 * articleDetail.galleryImageSpace) / 3;

const styles = StyleFactory.createStyle(({ colors }) => ({
  grid: { gap: imageSpace, marginHorizontal: articleDetail.blockHorizontalMargin },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  full: { width, backgroundColor: colors.imageBackground },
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
