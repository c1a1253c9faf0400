/**
 * Use it instead of React Native's `ScrollView` wherever `onScroll` is needed, also in lists.
 * `ScrollView.web.tsx` explains why.
 */
export { ScrollView } from 'react-native';
