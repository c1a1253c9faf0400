import { AppState } from 'react-native';
import { os } from '../os';

let lastPrompt: Promise<unknown> = Promise.resolve();

/** Shows a system prompt, e.g. for a permission, once the previous one has closed: iOS would drop a second prompt. */
export function queueSystemPrompt<Result>(
  showPrompt: () => Promise<Result>,
  getResult?: () => Promise<Result>,
): Promise<Result> {
  const turn = lastPrompt.then(waitUntilAppIsActive);
  const result = turn.then(showPrompt);
  // If the user leaves the app, Android may never report a result, so the prompt counts as closed on return.
  const closed = turn.then(os === 'android' ? waitForReturnToApp : waitUntilPromptClosed);
  lastPrompt = Promise.race([result.catch(() => {}), closed]);
  // iOS can close a prompt without a result.
  return os === 'ios' && getResult ? Promise.race([result, closed.then(getResult)]) : result;
}

const waitUntilAppIsActive = async () => {
  if (AppState.currentState !== 'active') await waitForReturnToApp();
};

const waitForReturnToApp = () =>
  new Promise<void>((resolve) => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active') return;
      subscription.remove();
      resolve();
    });
  });

/** In milliseconds. */
const LONG_ACTIVE = 3000;

/** The app is inactive while an iOS prompt is open, so the prompt has closed once the app stays active for a while. */
const waitUntilPromptClosed = () =>
  new Promise<void>((resolve) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const wait = (state: typeof AppState.currentState) => {
      clearTimeout(timer);
      if (state === 'active') timer = setTimeout(end, LONG_ACTIVE);
    };
    const subscription = AppState.addEventListener('change', wait);
    const end = () => {
      subscription.remove();
      resolve();
    };
    wait(AppState.currentState);
  });
