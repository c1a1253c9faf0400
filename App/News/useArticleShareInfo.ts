import { useSelector } from '@/Store/hooks';
import { getArticleShareInfo } from './ArticleTransforms';

/** Returns the URL and text for sharing an article. The host and the sponsor message are set in the app config. */
export function useArticleShareInfo(article: Parameters<typeof getArticleShareInfo>[0]) {
  const sponsorMessage = useSelector(({ app }) => app.appConfig.share?.sponsorMessage ?? '');
  const webHost = useSelector(({ app }) => app.appConfig.webHost);
  return getArticleShareInfo(article, sponsorMessage, webHost);
}
