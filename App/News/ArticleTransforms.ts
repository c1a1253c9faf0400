import { getArticleUrlById } from '@/Backend/webUrls';
import type { Destination } from '@/Navigation/actions';
import type { Article } from './Article';
import { ArticleContentType } from './constants';

export const isPhotoStory = ({ contentType }: Pick<Article, 'contentType'>) =>
  contentType === ArticleContentType.PHOTOSTORY;

/** Returns the screen that shows a single article. The user can't swipe to other articles on this screen. */
export const getSingleArticleDestination = (
  article: Article,
  storyRoute: 'PhotoStory' | 'PhotoStoryV2' = 'PhotoStoryV2',
): Destination => {
  const { articleId } = article;
  return isPhotoStory(article)
    ? [storyRoute, { articleId }]
    : ['ArticleDetail', { articleId, isSingleArticle: true }];
};

/** An article to share. Only the ID is required, as the user can share an article before it has loaded. */
type ShareableArticle = Pick<Article, 'articleId'> & { title?: string; hasFootnote?: boolean };

export const getArticleShareInfo = (
  article: ShareableArticle | undefined,
  sponsorMessage: string,
  webHost?: string | null,
) => ({
  url: article ? getArticleUrlById(article.articleId, webHost) : '',
  message: article?.title ?? '',
  footer: article?.hasFootnote ? sponsorMessage : '',
});

export const getAuthorsInOneLine = ({ authors }: Article): string =>
  authors
    .map(({ publishName }) => publishName)
    .filter(Boolean)
    .join();

/** Returns the fields of an article for screen view events. */
export const getGACustomDimensions = (article: Article) => ({
  articleAuthor: getAuthorsInOneLine(article),
  channelName: article.mainCategory,
  articleId: article.articleId,
});

/** Returns the analytics screen name of a page of a photo story. Null if the article has no category. */
export function getScreenNameInPhotoStory(
  { mainCategory, articleId, title }: Article,
  subview: 'PhotoView' | 'GridView' = 'PhotoView',
  index = 0,
): string | null {
  if (!mainCategory) return null;
  const name = [mainCategory, articleId, title, subview].join('/');
  return subview === 'PhotoView' ? `${name}/${index}` : name;
}
