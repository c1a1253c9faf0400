import { goToSetting } from '@/Platform/device';
import { CameraPermissionTutorial } from './CameraPermissionTutorial';

/** No screen shows this variant. */
export const albumTutorial = {
  'how to allow the photos': (
    <CameraPermissionTutorial
      type="album"
      style={{ height: 600 }}
      onGoToSettingButtonPressed={goToSetting}
    />
  ),
};
