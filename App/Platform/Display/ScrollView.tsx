/** Use it for everything that listens to `onScroll`, lists included. See the `.web` twin. */
export { ScrollView } from 'react-native';
