/** For lists, and for all else that hears `onScroll`. */
export { ScrollView } from 'react-native';
