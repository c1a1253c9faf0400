import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { removeHash } from './url';
import type { PageProps, PageState } from './webPageProps';

const noPage: PageState = {
  url: '',
  title: '',
  loading: true,
  canGoBack: false,
  canGoForward: false,
};

/** Stores what the WebView has reported about the visible page, and reports it to the parent component. */
export function useVisiblePage({
  onNavigationStateChange,
  onFailure,
}: Pick<PageProps, 'onNavigationStateChange' | 'onFailure'>) {
  const stateRef = useRef(noPage);
  /** Changes the state. Also accepts events of the WebView, whose other fields are ignored. */
  const update = (changes: Partial<PageState>) => {
    const { url, title, loading, canGoBack, canGoForward } = { ...stateRef.current, ...changes };
    stateRef.current = { url, title, loading, canGoBack, canGoForward };
    if (url) onNavigationStateChange?.(stateRef.current);
  };

  const [hasProblem, setHasProblem] = useState(false);
  /** The URL of the last HTTP error, until its page is visible. */
  const httpErrorUrlRef = useRef<string>(undefined);
  const reportFailure = useEffectEvent((hasFailed: boolean) => onFailure?.(hasFailed));
  useEffect(() => reportFailure(hasProblem), [hasProblem]);

  return {
    getState: () => stateRef.current,
    update,
    /** Resets the state. The parent component keeps the URL and the title until another page starts. */
    reset() {
      update({ canGoBack: false, canGoForward: false });
      stateRef.current = noPage;
    },
    /** True after a failure or HTTP error, until another page starts. */
    hasProblem,
    setHasProblem,
    onHttpError(url: string) {
      httpErrorUrlRef.current = removeHash(url);
    },
    /** Call this several times, as Android can report an HTTP error after the page has started. */
    checkHttpError() {
      if (removeHash(stateRef.current.url) !== httpErrorUrlRef.current) return;
      httpErrorUrlRef.current = undefined;
      setHasProblem(true);
    },
  };
}
