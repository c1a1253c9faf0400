/**
 * Use this component instead of React Native's `ScrollView` if you need `onScroll`, also for lists. The web version
 * filters out wrong scroll positions.
 */
export { ScrollView } from 'react-native';
