import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useScreenClosingCheck } from '@/Navigation/useScreenClosingCheck';
import { goToSetting } from '@/Platform/device';
import { logError } from '@/Platform/log';
import { Camera } from '@/Platform/Media/camera';
import { askForPermission } from '@/Platform/Permissions/permissions';
import { CameraPermissionTutorial } from './CameraPermissionTutorial';

type Props = {
  /** Called repeatedly while a code is visible. */
  onBarCodeRead: (data: string) => void;
  /** Rendered on top of the camera preview. */
  overlay: ReactNode;
};

/**
 * The camera, or a tutorial if the camera permission is missing. Turns the camera off while another screen covers it.
 */
export function CameraScanner({ onBarCodeRead, overlay }: Props) {
  const isFocused = useIsScreenFocused();
  const [isCameraAuthorized, setCameraAuthorized] = useState(false);
  useEffect(() => {
    askForPermission('camera').then(
      (status) => setCameraAuthorized(status === 'granted'),
      (error) => logError('requesting the camera permission', error),
    );
  }, []);

  if (!isCameraAuthorized) {
    return <CameraPermissionTutorial onGoToSettingButtonPressed={goToSetting} />;
  }
  return (
    <View style={styles.container}>
      {isFocused && <ActiveCamera onBarCodeRead={onBarCodeRead} />}
      {overlay}
    </View>
  );
}

/** The camera preview. Ignores codes while the screen is closing, because scanning a code can start a payment. */
function ActiveCamera({ onBarCodeRead }: { onBarCodeRead: Props['onBarCodeRead'] }) {
  const isClosing = useScreenClosingCheck();
  return (
    <Camera
      onCodeScanned={(data) => isClosing() || onBarCodeRead(data)}
      style={StyleSheet.absoluteFill}
    />
  );
}

const styles = StyleSheet.create({ container: { flex: 1, backgroundColor: 'black' } });
