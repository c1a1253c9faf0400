import { ArticleVideoListSkeleton } from '@/Components/Skeletons/Skeletons';
import { ListType } from './vocabulary';

const articles = Array(8).fill({ type: 'skeletonArticle' });
const issues = Array(3).fill({ type: 'skeletonIssue' });

/** Stands in the place of a list of news until there are any. */
export const NewsListSkeleton = ({ listType }: { listType: ListType }) => (
  <ArticleVideoListSkeleton itemData={listType === ListType.ISSUE ? issues : articles} />
);
