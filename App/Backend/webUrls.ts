import { buildConfig } from './buildConfig';

const createUrlBuilder =
  (kind: 'article' | 'issue') =>
  (id: string | number, webHost?: string | null): string =>
    `https://${webHost || buildConfig.VX_WEB_HOSTNAME}/${kind}/${encodeURIComponent(id)}`;

/** Returns the URL of an article. The comment service uses this URL as the ID of the article. */
export const getArticleUrlById = createUrlBuilder('article');
export const getIssueUrlById = createUrlBuilder('issue');
