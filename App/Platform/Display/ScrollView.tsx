/**
 * Use it instead of React Native's `ScrollView` if you need `onScroll`, also in lists: the web version ignores
 * wrong scroll positions.
 */
export { ScrollView } from 'react-native';
