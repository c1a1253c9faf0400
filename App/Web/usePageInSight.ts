import { useRef } from 'react';
import { type Link, parseLink } from '@/Links';
import type { PageState } from '@/Platform/WebPage/webPage';
import { useStore } from '@/Store/hooks';
import { isFromWeb } from './madePage';
import { ownerOf } from './pageOwner';

/** In letters. The reader sees one line; a page can give itself an address of millions. */
const LONGEST_ADDRESS = 500;

/** The end of a host says whose it is. What stands before it could pass for that, and push it out of the line. */
const legible = ({ href }: Link) =>
  href
    .replace(/\/\/[^/]*@/, '//')
    .replace(/\/\/[^/]+(?=[^/]{28}\/)/, '//…')
    .slice(0, LONGEST_ADDRESS);

/** Follows whose page the reader sees in a web view that begins with this one; it may lead him on to others. */
export function usePageInSight(first: string) {
  const { getState } = useStore();
  const inSight = useRef(parseLink(first));
  const isForeign = (link: Link) => ownerOf(link, getState().app.appConfig) === 'stranger';
  return {
    isForeign: () => isForeign(inSight.current),
    /** Gives the address that the reader has to see: a stranger's page may call itself what it likes. */
    follow({ url, loading }: PageState): string {
      const next = parseLink(url);
      // While one of ours is on its way, the reader still sees the stranger's.
      const isOnItsWay = loading && !isForeign(next) && isForeign(inSight.current);
      if (!isOnItsWay) inSight.current = next;
      const link = inSight.current;
      return isForeign(link) && isFromWeb(link) ? legible(link) : '';
    },
  };
}
