import { CameraView } from 'expo-camera';
import type { StyleProp, ViewStyle } from 'react-native';

type Props = {
  /** Called repeatedly while a QR code is visible. */
  onCodeScanned: (text: string) => void;
  style?: StyleProp<ViewStyle>;
};

/** Shows the picture of the back camera and reads QR codes. The camera is on while this component is mounted. */
export const Camera = ({ onCodeScanned, style }: Props) => (
  <CameraView onBarcodeScanned={({ data }) => onCodeScanned(data)} style={style} />
);
