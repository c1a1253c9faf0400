export { ServiceMenuActions } from './ServiceMenuRedux';
