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
  const turn = lastPrompt.then(waitUntilActive);
  const result = turn.then(showPrompt);
  // Android dismisses the prompt if the user leaves the app, and may never report a result. So the next prompt
  // only waits until the user returns.
  const closed = turn.then(os === 'android' ? waitForNextActive : waitUntilPromptClosed);
  lastPrompt = Promise.race([result.catch(() => {}), closed]);
  return os === 'ios' && getResult ? Promise.race([result, closed.then(getResult)]) : result;
}

const waitUntilActive = async () => {
  if (AppState.currentState !== 'active') await waitForNextActive();
};

const waitForNextActive = () =>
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
 * Resolves once the app has been active for a while. The prompt must have closed then: the app is inactive while iOS
 * shows a prompt. Needed because some prompts never report a result.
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
