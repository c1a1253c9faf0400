export type { Article, ArticleDetail, Issue, ListedVideo, Video } from './Article';
