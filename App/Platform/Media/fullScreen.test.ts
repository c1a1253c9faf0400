import { lockPortrait } from '../Display/orientation';
import { dismissTopFullScreen, enterFullScreen, leaveFullScreen } from './fullScreen';

jest.mock('../Display/orientation', () => ({
  lockPortrait: jest.fn(),
  unlockOrientation: jest.fn(),
}));

const createVideo = () => ({ exitFullscreen: jest.fn(async () => {}) });

test('a link closes the full-screen video; another video does not lock the orientation', () => {
  const [shown, other] = [createVideo(), createVideo()];
  enterFullScreen(shown);
  leaveFullScreen(other);
  expect(lockPortrait).not.toHaveBeenCalled();
  dismissTopFullScreen();
  expect(shown.exitFullscreen).toHaveBeenCalledTimes(1);

  leaveFullScreen(shown);
  expect(lockPortrait).toHaveBeenCalledTimes(1);
  dismissTopFullScreen();
  expect(shown.exitFullscreen).toHaveBeenCalledTimes(1);
});
