import { CameraView } from 'expo-camera';
import type { StyleProp, ViewStyle } from 'react-native';

type Props = {
  /** Told again and again while the camera sees the code. */
  onCodeScanned: (text: string) => void;
  style?: StyleProp<ViewStyle>;
};

/** What the camera at the back sees, and the codes in it. It is on for as long as it is drawn. */
export const Camera = ({ onCodeScanned, style }: Props) => (
  <CameraView onBarcodeScanned={({ data }) => onCodeScanned(data)} style={style} />
);
