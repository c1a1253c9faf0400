import { useSelector } from '@/Store/hooks';
import { getArticleShareInfo } from './ArticleTransforms';

/** The URL and text for sharing an article, with the host and the sponsor message from the app config. */
export function useArticleShareInfo(article: Parameters<typeof getArticleShareInfo>[0]) {
  const sponsorMessage = useSelector(({ app }) => app.appConfig.share?.sponsorMessage ?? '');
  const webHost = useSelector(({ app }) => app.appConfig.webHost);
  return getArticleShareInfo(article, sponsorMessage, webHost);
}
