import { goToSetting } from '@/Platform/device';
import { CameraPermissionTutorial } from './CameraPermissionTutorial';

/** Only the gallery shows this variant of the tutorial, no screen of the app. */
export const albumTutorial = {
  'how to allow the photos': (
    <CameraPermissionTutorial
      type="album"
      style={{ height: 600 }}
      onGoToSettingButtonPressed={goToSetting}
    />
  ),
};
