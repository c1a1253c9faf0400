/*
 * Builds gallery pages that show the bundled images with their names. Image tables may be flat or
 * grouped by theme, so they are first flattened into name and image pairs, which one grid
 * component then draws.
 */
import { Image, type ImageURISource, StyleSheet, Text, View } from 'react-native';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { Colors } from './Colors';
import { Images } from './Images';
import { ThemeImages } from './ThemeImages';

type ImageTable = Readonly<Record<string, BundledImage | Readonly<Record<string, BundledImage>>>>;
type NamedImage = readonly [name: string, image: ImageURISource];

/**
 * A bundled image is either a number or an object with a `uri`, so an object without `uri` must be
 * a group.
 */
const isGroup = (entry: ImageTable[string]): entry is Readonly<Record<string, BundledImage>> =>
  typeof entry === 'object' && !('uri' in entry);

const flattenImageTable = (table: ImageTable, namePrefix = ''): NamedImage[] =>
  Object.entries(table).flatMap(([name, entry]): NamedImage[] => {
    // The entry `logo` with `light` and `dark` becomes "logo.light" and "logo.dark".
    if (isGroup(entry)) return flattenImageTable(entry, `${name}.`);
    // The gallery runs in browsers, where all images are objects with a URI.
    return typeof entry === 'object' ? [[namePrefix + name, entry]] : [];
  });

/**
 * A missing width or height counts as 1, which keeps the aspect ratio a valid number. An image of
 * 200 by 100 gets ratio 2 and keeps it when `maxWidth` shrinks it.
 */
const ImageGrid = ({ table }: { table: ImageTable }) => (
  <View style={styles.sheet}>
    {flattenImageTable(table).map(([name, { uri, width = 1, height = 1 }]) => (
      <View key={name} style={styles.entry}>
        <Image source={{ uri }} style={[styles.image, { width, aspectRatio: width / height }]} />
        <Text style={styles.name}>{name}</Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  sheet: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-end',
    gap: 12,
    padding: 12,
    // Black and white icons are both visible on this color.
    backgroundColor: Colors.lightPeach,
  },
  entry: { alignItems: 'center', maxWidth: '100%' },
  image: { maxWidth: '100%' },
  name: { fontSize: 10, color: Colors.black1 },
});

export const images = {
  'images with a light and a dark version': <ImageGrid table={ThemeImages} />,
  'images with one version': <ImageGrid table={Images} />,
};
