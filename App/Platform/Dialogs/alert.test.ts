import { AppState, Alert as SystemAlert } from 'react-native';
import { createSeededRandom } from '@/Store/createSeededRandom';
import { showAlert } from './alert';

jest.mock('../os', () => ({ os: 'android' }));

type Shown = Parameters<typeof SystemAlert.alert>;

/** Simulates Android: only the newest alert is shown, and none while the app is in the background. */
const phone = {
  isActive: true,
  shown: null as Shown | null,
  isOpening: false,
  show(...alert: Shown) {
    if (!phone.isActive) return;
    // Android can't replace an alert that is still opening: both alerts would stay open.
    if (phone.shown && phone.isOpening) throw new Error('two alerts at once');
    phone.close();
    phone.shown = alert;
    phone.isOpening = true;
  },
  close() {
    const { shown } = phone;
    phone.shown = null;
    shown?.[3]?.onDismiss?.();
  },
  press() {
    const { shown } = phone;
    phone.shown = null;
    shown?.[2]?.[0]?.onPress?.();
  },
  /** Changes the app state. As on a real phone, the app receives the new state later, in `deliverStates()`. */
  setActive(isActive: boolean) {
    deliverStates();
    phone.isActive = isActive;
    pendingStates.push(isActive ? 'active' : 'background');
  },
};
const pendingStates: ('active' | 'background')[] = [];

jest.spyOn(SystemAlert, 'alert').mockImplementation(phone.show);
const [[, listen] = []] = jest.mocked(AppState.addEventListener).mock.calls;
function deliverStates() {
  phone.isOpening = false;
  for (const state of pendingStates.splice(0)) {
    AppState.currentState = state;
    listen?.(state);
  }
}
AppState.currentState = 'active';

test('whatever the user and the phone do, the callbacks of each alert run exactly once, in order', () => {
  for (let seed = 1; seed <= 500; seed++) {
    const random = createSeededRandom(seed);
    const shownMessages: string[] = [];
    const answers: string[] = [];
    const showNext = () => {
      const message = `${shownMessages.length}`;
      const answer = () => {
        answers.push(message);
        if (random(4) === 0) showNext();
      };
      shownMessages.push(message);
      const buttons = [{ text: '好', onPress: answer }];
      showAlert({ message, buttons, isDismissable: random(2) === 0, onDismiss: answer });
    };
    const actions = [
      showNext,
      showNext,
      deliverStates,
      () => phone.setActive(!phone.isActive),
      () => phone.isActive && phone.press(),
      () => phone.isActive && phone.shown?.[3]?.cancelable && phone.close(),
      // Simulates that Android recreates the app's views in the background, which closes the alert.
      () => phone.isActive || phone.close(),
    ];
    for (let steps = 0; steps < 20; steps++) actions[random(actions.length)]?.();
    phone.setActive(true);
    deliverStates();
    while (phone.shown) phone.press();
    expect({ seed, answers }).toEqual({ seed, answers: shownMessages });
  }
});

test('on iOS an alert from the background is shown once the app is active', () => {
  jest.replaceProperty(jest.requireMock('../os'), 'os', 'ios');
  const seen: unknown[] = [];
  jest.mocked(SystemAlert.alert).mockImplementation((_title, message) => {
    if (phone.isActive) seen.push(message);
  });
  phone.setActive(false);
  deliverStates();
  showAlert({ message: '更新' });
  phone.setActive(true);
  deliverStates();
  showAlert({ message: '登出' });
  expect(seen).toEqual(['更新', '登出']);
});
