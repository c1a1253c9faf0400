import { AppState, Alert as SystemAlert } from 'react-native';
import { createSeededRandom } from '@/Store/createSeededRandom';
import { showAlert } from './alert';

jest.mock('../os', () => ({ os: 'android' }));

type Shown = Parameters<typeof SystemAlert.alert>;

/** Android's part: the newest alert alone, and none that comes while the app is not in front. */
const phone = {
  isInFront: true,
  shown: null as Shown | null,
  isComing: false,
  show(...alert: Shown) {
    if (!phone.isInFront) return;
    // The one before would stay, below.
    if (phone.shown && phone.isComing) throw new Error('two alerts at once');
    phone.close();
    phone.shown = alert;
    phone.isComing = true;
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
  /** The app hears of it a little later. */
  turnTo(isInFront: boolean) {
    hear();
    phone.isInFront = isInFront;
    news.push(isInFront ? 'active' : 'background');
  },
};
const news: ('active' | 'background')[] = [];

jest.spyOn(SystemAlert, 'alert').mockImplementation(phone.show);
const [[, listen] = []] = jest.mocked(AppState.addEventListener).mock.calls;
function hear() {
  phone.isComing = false;
  for (const state of news.splice(0)) {
    AppState.currentState = state;
    listen?.(state);
  }
}
AppState.currentState = 'active';

test('whatever the reader and the phone do, each question has its one answer', () => {
  for (let seed = 1; seed <= 500; seed++) {
    const below = createSeededRandom(seed);
    const asked: string[] = [];
    const answers: string[] = [];
    const ask = () => {
      const message = `${asked.length}`;
      const answer = () => {
        answers.push(message);
        // Some answers ask the next question.
        if (below(4) === 0) ask();
      };
      asked.push(message);
      const buttons = [{ text: '好', onPress: answer }];
      showAlert({ message, buttons, isDismissable: below(2) === 0, onDismiss: answer });
    };
    const doings = [
      ask,
      ask,
      hear,
      () => phone.turnTo(!phone.isInFront),
      () => phone.isInFront && phone.press(),
      () => phone.isInFront && phone.shown?.[3]?.cancelable && phone.close(),
      // The app is drawn anew in the background.
      () => phone.isInFront || phone.close(),
    ];
    for (let steps = 0; steps < 20; steps++) doings[below(doings.length)]?.();
    phone.turnTo(true);
    hear();
    while (phone.shown) phone.press();
    expect({ seed, answers }).toEqual({ seed, answers: asked });
  }
});

test('an iPhone, too, shows what was asked at rest once the app is in front', () => {
  jest.replaceProperty(jest.requireMock('../os'), 'os', 'ios');
  const seen: unknown[] = [];
  jest.mocked(SystemAlert.alert).mockImplementation((_title, message) => {
    if (phone.isInFront) seen.push(message);
  });
  phone.turnTo(false);
  hear();
  showAlert({ message: '更新' });
  phone.turnTo(true);
  hear();
  showAlert({ message: '登出' });
  expect(seen).toEqual(['更新', '登出']);
});
