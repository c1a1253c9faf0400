import { AppState } from 'react-native';
import { os } from './os';

let last: Promise<unknown> = Promise.resolve();

/**
 * Has the system ask the reader something. An iPhone drops a question that comes while another is up, so
 * each waits until the one before is answered and the app is in front again.
 */
export function askInTurn<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  const turn = last.then(inFront);
  const answer = turn.then(ask);
  const isOver = [answer.catch(() => {})];
  // Android takes a question away, and may never answer, when the reader leaves the app and comes back.
  if (os === 'android') isOver.push(turn.then(backInFront));
  last = Promise.race(isOver);
  return answer;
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
