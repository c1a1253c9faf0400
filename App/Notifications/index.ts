export { type Feed, followFeed, listenToFeed, memberFeed } from './activityFeed';
