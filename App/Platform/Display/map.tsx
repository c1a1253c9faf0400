import type { StyleProp, ViewStyle } from 'react-native';
import Map, { Marker } from 'react-native-maps';

type Props = {
  latitude: number;
  longitude: number;
  /** The visible range, in degrees. */
  span: number;
  style?: StyleProp<ViewStyle>;
};

/** A map with a marker at the given position. */
export const MapView = ({ latitude, longitude, span, style }: Props) => (
  <Map
    initialRegion={{ latitude, longitude, latitudeDelta: span, longitudeDelta: span }}
    style={style}
  >
    <Marker coordinate={{ latitude, longitude }} />
  </Map>
);
