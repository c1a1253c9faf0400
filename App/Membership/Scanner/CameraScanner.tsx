import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIsScreenClosing } from '@/Navigation/useIsScreenClosing';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { goToSetting } from '@/Platform/device';
import { logError } from '@/Platform/log';
import { Camera } from '@/Platform/Media/camera';
import { askForPermission } from '@/Platform/Permissions/permissions';
import { CameraPermissionTutorial } from './CameraPermissionTutorial';

type Props = {
  /** Told of every code, as often as the camera reads it. */
  onBarCodeRead: (data: string) => void;
  /** Lies over the camera's picture. */
  overlay: ReactNode;
};

/** The camera, or how to allow it. It rests while another screen lies over it. */
export function CameraScanner({ onBarCodeRead, overlay }: Props) {
  const isFocused = useIsScreenFocused();
  const [isCameraAuthorized, setCameraAuthorized] = useState(false);
  useEffect(() => {
    askForPermission('camera').then(
      (status) => setCameraAuthorized(status === 'granted'),
      (error) => logError('asking for the camera', error),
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

/** What it still sees while the reader leaves is not read: it might pay. */
function ActiveCamera({ onBarCodeRead }: { onBarCodeRead: Props['onBarCodeRead'] }) {
  const isClosing = useIsScreenClosing();
  return (
    <Camera
      onCodeScanned={(data) => isClosing() || onBarCodeRead(data)}
      style={StyleSheet.absoluteFill}
    />
  );
}

const styles = StyleSheet.create({ container: { flex: 1, backgroundColor: 'black' } });
