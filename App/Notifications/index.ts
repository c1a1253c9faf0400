export { type Feed, followFeed, listenToFeed, memberFeed } from './activityFeed';
export { parseUrlToHandle } from './parseUrlToHandle';
