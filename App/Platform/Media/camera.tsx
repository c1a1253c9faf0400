import { CameraView } from 'expo-camera';
import type { StyleProp, ViewStyle } from 'react-native';

type Props = {
  /** Called repeatedly while a code is visible. */
  onCodeScanned: (text: string) => void;
  style?: StyleProp<ViewStyle>;
};

/** Shows the back camera's picture and reads QR codes. The camera is on while this is mounted. */
export const Camera = ({ onCodeScanned, style }: Props) => (
  <CameraView onBarcodeScanned={({ data }) => onCodeScanned(data)} style={style} />
);
