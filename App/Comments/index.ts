export { DetailActionBar } from './DetailActionBar';
