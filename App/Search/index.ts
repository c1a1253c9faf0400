export { NewsTab, newsHeaderSpacerProps } from './NewsTab';
