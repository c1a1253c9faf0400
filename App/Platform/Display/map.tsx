import type { StyleProp, ViewStyle } from 'react-native';
import Map, { Marker } from 'react-native-maps';

type Props = {
  latitude: number;
  longitude: number;
  /** Height and width of the map area that is visible at first, in degrees of latitude and longitude. */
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
