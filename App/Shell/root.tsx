/** What the phone draws. */
export { AppRoot as Root } from './AppRoot';
