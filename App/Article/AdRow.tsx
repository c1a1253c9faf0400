/*
 * Renders the ad row of an article if the app's ad config has a slot for it, and tells the ad
 * whether its row is at the centre of the screen.
 */
import { useSight, type Visibility } from '@/Lists';
import { useSelector } from '@/Store/hooks';
import { ArticleAdvertisement } from './ArticleAdvertisement';
import type { KnownArticle } from './useArticle';

type Props = { article: KnownArticle; visibility: Visibility; row: number };

export function AdRow({ article, visibility, row }: Props) {
  const slot = useSelector(({ app }) => app.adConfig.ARTICLE_DETAIL_DEFAULT);
  const isOnScreenCenter = useSight(visibility, row) === 'centre';
  return (
    slot && (
      <ArticleAdvertisement slot={slot} article={article} isOnScreenCenter={isOnScreenCenter} />
    )
  );
}
