export { getAccountId, isLoggedIn } from './AuthSelectors';
