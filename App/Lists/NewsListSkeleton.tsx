import { ArticleVideoListSkeleton } from '@/Components/Skeletons/Skeletons';
import { getListKind } from './listKinds';

const articles = Array(8).fill({ type: 'skeletonArticle' });

/** Shown until the first entries have loaded. */
export const NewsListSkeleton = ({ listType }: { listType: string }) => (
  <ArticleVideoListSkeleton itemData={getListKind(listType).skeleton ?? articles} />
);
