import { isInternalLink, parseLink } from '@/Links';
import { isConfidential } from './isConfidential';

/** By this header the publisher's pages know the member. Nobody else gets it, nor anybody on the way there. */
export function memberHeader(url: string, accessToken: string | null) {
  const link = parseLink(url);
  return accessToken && isConfidential(link) && isInternalLink(link)
    ? { 'X-UT': accessToken }
    : undefined;
}
