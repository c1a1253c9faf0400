import { ArticleVideoListSkeleton } from '@/Components/Skeletons/Skeletons';
import { getListKind } from './listKinds';

const articles = Array(8).fill({ type: 'skeletonArticle' });

/** Stands in the place of a list of news until there are any. */
export const NewsListSkeleton = ({ listType }: { listType: string }) => (
  <ArticleVideoListSkeleton itemData={getListKind(listType).skeleton ?? articles} />
);
