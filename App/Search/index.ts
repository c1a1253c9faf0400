export { SearchEntrance } from './SearchEntrance';
