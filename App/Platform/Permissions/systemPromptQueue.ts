import { AppState } from 'react-native';
import { os } from '../os';

let last: Promise<unknown> = Promise.resolve();

/**
 * Has the system ask the reader something. An iPhone drops a question that comes while another is up, so
 * each waits until the one before is over and the app is in front again. `look` answers for a question that an
 * iPhone has taken away.
 */
export function askInTurn<Answer>(
  ask: () => Promise<Answer>,
  look?: () => Promise<Answer>,
): Promise<Answer> {
  const turn = last.then(inFront);
  const answer = turn.then(ask);
  // Android takes a question away, and may never answer, when the reader leaves the app and comes back.
  const isGone = turn.then(os === 'android' ? backInFront : longInFront);
  last = Promise.race([answer.catch(() => {}), isGone]);
  return os === 'ios' && look ? Promise.race([answer, isGone.then(look)]) : answer;
}

const inFront = async () => {
  if (AppState.currentState !== 'active') await backInFront();
};

const backInFront = () =>
  new Promise<void>((resolve) => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active') return;
      subscription.remove();
      resolve();
    });
  });

/** In milliseconds. */
const LONG = 3000;

/** As long as an iPhone asks, the app is not in front. When it is locked meanwhile, some questions never come back. */
const longInFront = () =>
  new Promise<void>((resolve) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const wait = (state: typeof AppState.currentState) => {
      clearTimeout(timer);
      if (state === 'active') timer = setTimeout(end, LONG);
    };
    const subscription = AppState.addEventListener('change', wait);
    const end = () => {
      subscription.remove();
      resolve();
    };
    wait(AppState.currentState);
  });
