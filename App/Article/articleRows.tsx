import type { ReactElement } from 'react';
import { View } from 'react-native';
import { ArticleTeasers, ContentBlock, VideoBlock } from '@/Blocks';
import { LoadingOrError } from '@/Components/LoadingOrError';
import { ArticleTextSkeleton } from '@/Components/Skeletons/Skeletons';
import type { VisibilityTracker } from '@/Lists';
import { getLargeImageUrl } from '@/News';
import { buildRows, oneRowPerItem, type Section } from '@/Reading/views';
import { ArticleAdvertisement } from './ArticleAdvertisement';
import { ArticleHeader } from './ArticleHeader';
import { CopyrightNotice, RelatedArticlesTitle } from './ArticleNotices';
import { ArticleReactionBar } from './ArticleReactions';
import type { RelatedArticle } from './ArticleRedux';
import type { ArticleTracking } from './ArticleTracking';
import { MainImageButton } from './MainImageButton';
import { RelatedArticleRow } from './RelatedArticleRow';
import { SwipeCue } from './SwipeCue';
import type { ArticleOrSummary } from './useArticle';

export type PageContent = {
  article: ArticleOrSummary;
  related: readonly RelatedArticle[];
  /** True if the article has loaded and the user has opened its page. */
  isBodyShown: boolean;
  /** Why the article could not be loaded. */
  problem: string | null;
  onLoad: () => void;
  /** True if there is no other article to swipe to. */
  isOnlyPage: boolean;
  /** True if reactions are enabled for this article. */
  hasReactions: boolean;
  tracking: ArticleTracking;
  visibility: VisibilityTracker;
  comments: readonly ReactElement[];
  onPressRelated: (index: number, target: string) => void;
};

/** Returns what to show above the title. Summaries have no `detailPageTopDisplay`: show their video, if any. */
const getTopMediaType = ({ detailPageTopDisplay, video }: ArticleOrSummary) =>
  detailPageTopDisplay ?? (video ? 'video' : 'image');

/** The sections at the top of the page, down to the article's header. They only need the article's summary. */
const headSections: Record<string, Section<PageContent>> = {
  video: ({ article, isBodyShown }) =>
    getTopMediaType(article) === 'video' &&
    article.video && (
      <VideoBlock
        content={article.video}
        title={article.title}
        imageUri={getLargeImageUrl(article)}
        // Start the video after the full article has loaded: the article may show an image instead.
        autoplayTrigger={isBodyShown ? 'pageOpen' : 'none'}
      />
    ),
  image: ({ article }) =>
    getTopMediaType(article) === 'image' && <MainImageButton article={article} />,
  header: ({ article }) => <ArticleHeader article={article} />,
};

/** The sections below the article's header, from top to bottom. They need the full article, not only its summary. */
const bodySections: Record<string, Section<PageContent>> = {
  ad: ({ article, visibility }, row) =>
    !article.blockAd && (
      <ArticleAdvertisement article={article} visibility={visibility} row={row} />
    ),
  teasers: ({ article: { teaser = [] } }) =>
    teaser.length > 0 && <ArticleTeasers teasers={teaser} />,
  block: oneRowPerItem(
    ({ article }) => article.blocks ?? [],
    (block) => block && <ContentBlock block={block} />,
  ),
  reactions: ({ article, hasReactions, tracking }) =>
    hasReactions && <ArticleReactionBar article={article} tracking={tracking} />,
  copyright: () => <CopyrightNotice />,
  swipeCue: ({ isOnlyPage }) => !isOnlyPage && <SwipeCue />,
  end: () => <View />,
  comments: ({ comments }) => comments,
  relatedTitle: ({ related }) => related.length > 0 && <RelatedArticlesTitle />,
  related: oneRowPerItem(
    ({ related }) => related,
    ({ data }, at, { related, onPressRelated }) => (
      <RelatedArticleRow
        article={data}
        index={at}
        isLast={at === related.length - 1}
        onPress={onPressRelated}
      />
    ),
  ),
};

const placeholderSections: Record<string, Section<PageContent>> = {
  text: ({ problem, onLoad }) => (
    <LoadingOrError problem={problem} onRetry={onLoad}>
      <ArticleTextSkeleton />
    </LoadingOrError>
  ),
};

export const buildArticleRows = (page: PageContent) =>
  buildRows({ ...headSections, ...(page.isBodyShown ? bodySections : placeholderSections) }, page);
