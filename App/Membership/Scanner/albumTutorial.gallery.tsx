import { goToSetting } from '@/Platform/device';
import { CameraPermissionTutorial } from './CameraPermissionTutorial';

/** The tutorial for access to photos. No screen of the app shows it yet. */
export const albumTutorial = {
  'how to allow the photos': (
    <CameraPermissionTutorial
      type="album"
      style={{ height: 600 }}
      onGoToSettingButtonPressed={goToSetting}
    />
  ),
};
