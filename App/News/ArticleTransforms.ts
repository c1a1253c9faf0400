import { getArticleUrlById } from '@/Backend/webUrls';
import type { Destination } from '@/Navigation/actions';
import type { Article } from './Article';
import { ArticleContentType } from './constants';

export const isPhotoStory = ({ contentType }: Pick<Article, 'contentType'>) =>
  contentType === ArticleContentType.PHOTOSTORY;

/** Where an article opens that was named beside another one: there is no list to turn through. */
export const getSingleArticleDestination = (
  article: Article,
  storyRoute: 'PhotoStory' | 'PhotoStoryV2' = 'PhotoStoryV2',
): Destination => {
  const { articleId } = article;
  return isPhotoStory(article)
    ? [storyRoute, { articleId }]
    : ['ArticleDetail', { articleId, isSingleArticle: true }];
};

/** Its number will do, and that is known before it has come; only whole articles may carry a sponsor's message. */
type Known = Pick<Article, 'articleId'> & { title?: string; hasFootnote?: boolean };

export const getArticleShareInfo = (
  article: Known | undefined,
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

/** What a screen view tells of the article that it shows. */
export const getGACustomDimensions = (article: Article) => ({
  articleAuthor: getAuthorsInOneLine(article),
  channelName: article.mainCategory,
  articleId: article.articleId,
});

/** Under which the pages of a photo story are reported; null when its channel is unknown. */
export function getScreenNameInPhotoStory(
  { mainCategory, articleId, title }: Article,
  subview: 'PhotoView' | 'GridView' = 'PhotoView',
  index = 0,
): string | null {
  if (!mainCategory) return null;
  const name = [mainCategory, articleId, title, subview].join('/');
  return subview === 'PhotoView' ? `${name}/${index}` : name;
}
