import { ArticleVideoListSkeleton } from '@/Components/Skeletons/Skeletons';
import { getListKind } from './listKinds';

const articles = Array(8).fill({ type: 'skeletonArticle' });

/** The placeholder of a list until its first entries have loaded. */
export const NewsListSkeleton = ({ listType }: { listType: string }) => (
  <ArticleVideoListSkeleton itemData={getListKind(listType).skeleton ?? articles} />
);
