import { AppState } from 'react-native';
import { os } from '../os';

let lastPrompt: Promise<unknown> = Promise.resolve();

/**
 * Shows a system prompt, such as a permission request. Waits until the app is active and the previous prompt has
 * closed, as iOS would drop a second prompt. If iOS closes the prompt without a result, returns `getResult()`.
 */
export function queueSystemPrompt<Result>(
  showPrompt: () => Promise<Result>,
  getResult?: () => Promise<Result>,
): Promise<Result> {
  const turn = lastPrompt.then(waitUntilAppIsActive);
  const result = turn.then(showPrompt);
  // If the user leaves the app, Android dismisses the prompt and may never report a result. So on Android, also treat
  // the prompt as closed when the user returns to the app.
  const closed = turn.then(os === 'android' ? waitForReturnToApp : waitUntilPromptClosed);
  lastPrompt = Promise.race([result.catch(() => {}), closed]);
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

/**
 * Resolves when iOS has closed the prompt, even if the prompt never reports a result. The app is inactive while a prompt
 * is open, so wait until the app has been active for a while.
 */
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
