export { getMemberFeed, subscribeToFeed } from './activityFeed';
export { PromptMessageManager } from './Prompt/PromptMessageManager';
export { parseUrlToHandle } from './parseUrlToHandle';
