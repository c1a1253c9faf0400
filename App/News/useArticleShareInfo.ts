import { useSelector } from '@/Store/hooks';
import { getArticleShareInfo } from './ArticleTransforms';

/** What is shared of an article, as the publisher's settings have it. */
export function useArticleShareInfo(article: Parameters<typeof getArticleShareInfo>[0]) {
  const sponsorMessage = useSelector(({ app }) => app.appConfig.share?.sponsorMessage ?? '');
  const webHost = useSelector(({ app }) => app.appConfig.webHost);
  return getArticleShareInfo(article, sponsorMessage, webHost);
}
