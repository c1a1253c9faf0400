import type { StyleProp, ViewStyle } from 'react-native';
import Map, { Marker } from 'react-native-maps';

type Props = {
  latitude: number;
  longitude: number;
  /** How many degrees the map shows each way. */
  span: number;
  style?: StyleProp<ViewStyle>;
};

/** A map with a marker at a place. */
export const MapView = ({ latitude, longitude, span, style }: Props) => (
  <Map
    initialRegion={{ latitude, longitude, latitudeDelta: span, longitudeDelta: span }}
    style={style}
  >
    <Marker coordinate={{ latitude, longitude }} />
  </Map>
);
