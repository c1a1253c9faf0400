import { buildConfig } from './buildConfig';

const page =
  (kind: 'article' | 'issue') =>
  (id: string | number, webHost?: string | null): string =>
    `https://${webHost || buildConfig.VX_WEB_HOSTNAME}/${kind}/${encodeURIComponent(id)}`;

/** Where an article stands on the web. Its comments are filed under the same address. */
export const getArticleUrlById = page('article');
export const getIssueUrlById = page('issue');
