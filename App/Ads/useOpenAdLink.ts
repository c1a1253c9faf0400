/*
 * Provides a handler that reads a link from the JSON in an ad event and dispatches a navigation
 * action for it. Events without a usable link have no effect.
 */
import { useCallback } from 'react';
import { fields, text } from '@/Backend/parsers';
import { isAppProtocol, isHttpProtocol, parseLink } from '@/Links';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import type { AdEvent } from '@/Platform/Ads/adView';
import { useDispatch } from '@/Store/hooks';

/** Returns an `onAppEvent` handler for ads. The handler opens the link in the event. */
export function useOpenAdLink() {
  const dispatch = useDispatch();
  // The handler stays the same between renders while `dispatch` does.
  return useCallback(
    (event: AdEvent) => {
      const link = getLinkFromEvent(event);
      if (link) dispatch(NavigationActions.navigateToDeeplinkScreen(link));
    },
    [dispatch],
  );
}

const parseAction = fields({ link: text });

function getLinkFromEvent({ info }: AdEvent): string | null {
  try {
    // A missing `info` becomes the text "undefined", which `JSON.parse` rejects, so the result is
    // null.
    const link = parseLink(parseAction(JSON.parse(String(info))).link);
    return isHttpProtocol(link) || isAppProtocol(link) ? link.originalUrl : null;
  } catch {
    return null;
  }
}
