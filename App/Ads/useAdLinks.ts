/*
 * Turns an ad's event into in-app navigation. The event's `info` is parsed as JSON, and its link
 * is dispatched to the deep link screen if it has an accepted protocol.
 */
import { useCallback } from 'react';
import { fields, text } from '@/Backend/parsers';
import { isAppProtocol, isHttpProtocol, parseLink } from '@/Links';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import type { AdEvent } from '@/Platform/Ads/adView';
import { useDispatch } from '@/Store/hooks';

/** Follows the links that ads send to the app. */
export function useAdLinks() {
  const dispatch = useDispatch();
  return useCallback(
    (event: AdEvent) => {
      const link = linkOf(event);
      if (link) dispatch(NavigationActions.navigateToDeeplinkScreen(link));
    },
    [dispatch],
  );
}

const readAction = fields({ link: text });

function linkOf({ info }: AdEvent): string | null {
  // Malformed JSON throws and gives null, so the handler ignores such events.
  try {
    const link = parseLink(readAction(JSON.parse(String(info))).link);
    return isHttpProtocol(link) || isAppProtocol(link) ? link.originalUrl : null;
  } catch {
    return null;
  }
}
