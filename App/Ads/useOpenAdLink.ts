import { useCallback } from 'react';
import { fields, text } from '@/Backend/parsers';
import { isAppProtocol, isHttpProtocol, parseLink } from '@/Links';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import type { AdEvent } from '@/Platform/Ads/adView';
import { useDispatch } from '@/Store/hooks';

/** Returns a handler for app events of ads that opens their links. */
export function useOpenAdLink() {
  const dispatch = useDispatch();
  return useCallback(
    (event: AdEvent) => {
      const link = getLink(event);
      if (link) dispatch(NavigationActions.navigateToDeeplinkScreen(link));
    },
    [dispatch],
  );
}

const parseAction = fields({ link: text });

function getLink({ info }: AdEvent): string | null {
  try {
    const link = parseLink(parseAction(JSON.parse(String(info))).link);
    return isHttpProtocol(link) || isAppProtocol(link) ? link.originalUrl : null;
  } catch {
    return null;
  }
}
