export { listenToFeed, memberFeed } from './activityFeed';
export { PromptMessageManager } from './Prompt/PromptMessageManager';
export { parseUrlToHandle } from './parseUrlToHandle';
