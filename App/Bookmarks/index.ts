export { useBookmark } from './useBookmark';
