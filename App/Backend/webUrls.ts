import { buildConfig } from './buildConfig';

const createUrlBuilder =
  (kind: 'article' | 'issue') =>
  (id: string | number, webHost?: string | null): string =>
    `https://${webHost || buildConfig.VX_WEB_HOSTNAME}/${kind}/${encodeURIComponent(id)}`;

/** The comment service identifies the article by the same URL. */
export const getArticleUrlById = createUrlBuilder('article');
export const getIssueUrlById = createUrlBuilder('issue');
