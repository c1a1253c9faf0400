import { lockPortrait } from '../Display/orientation';
import { dismissTopFullScreen, enterFullScreen, leaveFullScreen } from './fullScreen';

jest.mock('../Display/orientation', () => ({
  lockPortrait: jest.fn(),
  unlockOrientation: jest.fn(),
}));

const film = () => ({ exitFullscreen: jest.fn(async () => {}) });

test('a link closes the film that fills the screen, and no other film ends its turning', () => {
  const [shown, other] = [film(), film()];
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
