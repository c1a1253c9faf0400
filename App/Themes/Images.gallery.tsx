import { Image, type ImageURISource, StyleSheet, Text, View } from 'react-native';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { Colors } from './Colors';
import { Images } from './Images';
import { ThemeImages } from './ThemeImages';

type Table = Readonly<Record<string, BundledImage | Readonly<Record<string, BundledImage>>>>;
type Named = readonly [name: string, picture: ImageURISource];

const isGroup = (entry: Table[string]): entry is Readonly<Record<string, BundledImage>> =>
  typeof entry === 'object' && !('uri' in entry);

const named = (table: Table, group = ''): Named[] =>
  Object.entries(table).flatMap(([name, entry]): Named[] => {
    if (isGroup(entry)) return named(entry, `${name}.`);
    // In the browser every picture has an address.
    return typeof entry === 'object' ? [[group + name, entry]] : [];
  });

const All = ({ table }: { table: Table }) => (
  <View style={styles.sheet}>
    {named(table).map(([name, { uri, width = 1, height = 1 }]) => (
      <View key={name} style={styles.entry}>
        <Image source={{ uri }} style={[styles.picture, { width, aspectRatio: width / height }]} />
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
    // Shows the white ones as well as the black ones.
    backgroundColor: Colors.lightPeach,
  },
  entry: { alignItems: 'center', maxWidth: '100%' },
  picture: { maxWidth: '100%' },
  name: { fontSize: 10, color: Colors.black1 },
});

export const images = {
  'with a form for each appearance': <All table={ThemeImages} />,
  'with one form': <All table={Images} />,
};
