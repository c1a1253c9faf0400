/*
 * Draws the placeholder from plain views: white strips across and down a green area, at the same
 * percentages in both directions. The strips are positioned absolutely, so only the marker and the
 * text take part in the centered layout. `span` isn't used, so the grid looks the same for every
 * area.
 */
import { StyleSheet, Text, View } from 'react-native';
import type * as phone from './map';

/**
 * The maps library doesn't support browsers. This placeholder shows a grid of streets
 * with a marker and the coordinates.
 */
export const MapView: typeof phone.MapView = ({ latitude, longitude, style }) => (
  <View style={[style, styles.land]}>
    {lines.map((at) => (
      <View key={at} style={[styles.street, { top: at }]} />
    ))}
    {lines.map((at) => (
      <View key={at} style={[styles.road, { left: at }]} />
    ))}
    <View style={styles.marker} />
    <Text style={styles.place}>
      {latitude.toFixed(4)}, {longitude.toFixed(4)}
    </Text>
  </View>
);

/**
 * Distances from the top for streets and from the left for roads. They are also the React keys, so
 * they must be unique.
 */
const lines = ['14%', '38%', '63%', '86%'] as const;

const styles = StyleSheet.create({
  land: { alignItems: 'center', justifyContent: 'center', backgroundColor: '#e8efe2' },
  street: { position: 'absolute', left: 0, right: 0, height: 5, backgroundColor: '#ffffff' },
  road: { position: 'absolute', top: 0, bottom: 0, width: 8, backgroundColor: '#ffffff' },
  marker: {
    width: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 6,
    borderColor: '#e5483d',
    backgroundColor: '#ffffff',
  },
  place: { marginTop: 6, fontSize: 12, color: '#47524a' },
});

({ MapView }) satisfies typeof phone;
