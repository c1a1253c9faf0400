// Android alone: the library breaks the browser build, and iOS pages with a plain scroll view.
export { default as PagerView } from 'react-native-pager-view';
