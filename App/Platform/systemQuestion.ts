import { AppState } from 'react-native';

let last: Promise<unknown> = Promise.resolve();

/**
 * Has the system ask the reader something. An iPhone drops a question that comes while another is up, so
 * each waits until the one before is answered and the app is in front again.
 */
export function askInTurn<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  const answer = last.then(inFront).then(ask);
  last = answer.catch(() => {});
  return answer;
}

const inFront = () =>
  new Promise<void>((resolve) => {
    if (AppState.currentState === 'active') return resolve();
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active') return;
      subscription.remove();
      resolve();
    });
  });
