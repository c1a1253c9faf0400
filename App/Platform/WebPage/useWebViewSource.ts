import { useState } from 'react';
import type { PageProps, PageSource } from './webPageProps';
import { getOrigin } from './webViewState';

/** Manages the `source` of the WebView: the first page to load, with its request headers. */
export function useWebViewSource(initialSource: PageSource, headersFor: PageProps['headersFor']) {
  const addHeaders = (source: PageSource) =>
    'uri' in source ? { ...source, headers: headersFor?.(source.uri) } : source;
  const [request, setRequest] = useState(() => ({ id: 0, source: addHeaders(initialSource) }));
  const { id, source } = request;
  return {
    /** Use it as the `key` of the WebView, so that `replace` mounts a new WebView. */
    id,
    source,
    replace: (next: PageSource) => setRequest({ id: id + 1, source: addHeaders(next) }),
    /** The WebView sends the headers again after a redirect, so don't allow redirects to other origins. */
    mayRedirectTo: (url: string) =>
      !('uri' in source) || !source.headers || getOrigin(url) === getOrigin(source.uri),
  };
}
