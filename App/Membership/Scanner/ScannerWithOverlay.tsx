/*
 * Draws the camera with an overlay that dims everything except a square frame, and puts up to two
 * texts below the frame. It keeps no state: reads go from `CameraScanner` straight to the caller's
 * callback.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { Colors } from '@/Themes/Colors';
import { Fonts } from '@/Themes/Fonts';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { CameraScanner } from './CameraScanner';

type Props = {
  onBarCodeRead: (data: string) => void;
  tooltip?: string;
  /** Shown below the tooltip, in a larger font. */
  message?: string;
};

/** The scanner that all scanner screens use. To handle only the first code, wrap `onBarCodeRead` in `useScanOnce()`. */
export const ScannerWithOverlay = ({ onBarCodeRead, tooltip, message }: Props) => (
  <CameraScanner
    onBarCodeRead={onBarCodeRead}
    overlay={
      <View style={StyleSheet.absoluteFill}>
        <View style={[styles.dim, styles.top]} />
        <View style={styles.middle}>
          <View style={[styles.dim, styles.side]} />
          <Image source={Images.qrScanArea} style={styles.frame} />
          <View style={[styles.dim, styles.side]} />
        </View>
        <View style={[styles.dim, styles.bottom]}>
          <Text style={styles.tooltip}>{tooltip}</Text>
          <Text style={styles.message}>{message}</Text>
        </View>
      </View>
    }
  />
);

/**
 * The sides share what the square frame leaves of the width. On a screen 390 wide, the frame is
 * 250 and each side is 70.
 */
const FRAME_SIZE = Metrics.screenWidth - 140;
/**
 * The undefined line height overrides the one from the font style, which would otherwise also
 * apply to the message at size 26. `as const` keeps 'center' a literal type.
 */
const text = { ...Fonts.style.normal, lineHeight: undefined, textAlign: 'center' } as const;

/**
 * The top strip has a fixed height and the bottom one takes the remaining height, so the frame
 * stays near the top on tall screens.
 */
const styles = StyleSheet.create({
  dim: { backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  top: { height: 100 },
  middle: { flexDirection: 'row', height: FRAME_SIZE },
  side: { flex: 1 },
  frame: { width: FRAME_SIZE, height: FRAME_SIZE },
  bottom: { flex: 1, paddingTop: 20 },
  tooltip: { ...text, fontSize: 14, color: Colors.white },
  message: {
    ...text,
    ...getTypefaceStyle('PingFangHK-Medium'),
    marginTop: Metrics.spaceVertical,
    fontSize: 26,
    color: Colors.white,
  },
});
