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
import { CopyrightNotice, RelatedTitle } from './ArticleNotices';
import { ArticleReactionBar } from './ArticleReactions';
import type { RelatedArticle } from './ArticleRedux';
import type { ArticleReports } from './ArticleTracking';
import { RelatedRow } from './RelatedRow';
import { SwipeCue } from './SwipeCue';
import { TopPicture } from './TopPicture';
import type { KnownArticle } from './useArticle';

/** What the rows of a page are made from. */
export type PageContent = {
  article: KnownArticle;
  related: readonly RelatedArticle[];
  /** The text is here. */
  isWhole: boolean;
  /** Why it is not. */
  problem: string | null;
  /** Fetches it anew. */
  onLoad: () => void;
  /** There is no other article to turn to. */
  isAlone: boolean;
  /** The reader may react to it. */
  hasReactions: boolean;
  reports: ArticleReports;
  visibility: VisibilityTracker;
  comments: readonly ReactElement[];
  onPressRelated: (at: number, target: string) => void;
};

/** A list does not tell what stands on top of its articles: a video where there is one. */
const topOf = ({ detailPageTopDisplay, video }: KnownArticle) =>
  detailPageTopDisplay ?? (video ? 'video' : 'image');

/** What a summary is enough for. */
const head: Record<string, Section<PageContent>> = {
  video: ({ article, isWhole }) =>
    topOf(article) === 'video' &&
    article.video && (
      <VideoBlock
        content={article.video}
        title={article.title}
        imageUri={getLargeImageUrl(article)}
        // A summary doesn't say yet whether it belongs there, nor what its ad has to know.
        autoplayTrigger={isWhole ? 'pageOpen' : 'none'}
      />
    ),
  picture: ({ article }) => topOf(article) === 'image' && <TopPicture article={article} />,
  header: ({ article }) => <ArticleHeader article={article} />,
};

/** All that follows, from top to bottom. */
const body: Record<string, Section<PageContent>> = {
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
  reactions: ({ article, hasReactions, reports }) =>
    hasReactions && <ArticleReactionBar article={article} reports={reports} />,
  copyright: () => <CopyrightNotice />,
  swipeCue: ({ isAlone }) => !isAlone && <SwipeCue />,
  end: () => <View />,
  comments: ({ comments }) => comments,
  relatedTitle: ({ related }) => related.length > 0 && <RelatedTitle />,
  related: oneRowPerItem(
    ({ related }) => related,
    ({ data }, at, { related, onPressRelated }) => (
      <RelatedRow
        article={data}
        at={at}
        isLast={at === related.length - 1}
        onPress={onPressRelated}
      />
    ),
  ),
};

const inPlaceOfBody: Record<string, Section<PageContent>> = {
  text: ({ problem, onLoad }) => (
    <LoadingOrError problem={problem} onRetry={onLoad}>
      <ArticleTextSkeleton />
    </LoadingOrError>
  ),
};

export const articleRows = (page: PageContent) =>
  buildRows({ ...head, ...(page.isWhole ? body : inPlaceOfBody) }, page);
