export { belowNewsHeader, NewsTab } from './NewsTab';
