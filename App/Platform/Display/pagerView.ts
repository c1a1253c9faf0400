// Android only: the library breaks the browser build, and iOS uses a paging `ScrollView`.
export { default as PagerView } from 'react-native-pager-view';
