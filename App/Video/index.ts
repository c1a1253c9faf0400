export { VideoListItem } from './listItem/VideoListItem';
