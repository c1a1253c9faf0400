/** Use this `ScrollView` for `onScroll`, also in lists: the web version ignores wrong scroll positions. */
export { ScrollView } from 'react-native';
