import { useState } from 'react';
import { originOf } from './pageRecord';
import type { PageProps, PageSource } from './webPageProps';

/** Returns the first request of the web view, with its headers. */
export function useFirstRequest(firstSource: PageSource, headersFor: PageProps['headersFor']) {
  const addHeaders = (source: PageSource) =>
    'uri' in source ? { ...source, headers: headersFor?.(source.uri) } : source;
  const [request, setRequest] = useState(() => ({ id: 0, source: addHeaders(firstSource) }));
  const { id, source } = request;
  return {
    /** Use it as the `key` of the web view, so that `replace` mounts a new web view. */
    id,
    source,
    replace: (next: PageSource) => setRequest({ id: id + 1, source: addHeaders(next) }),
    /**
     * Whether the web view may follow a redirect to `url`. False if the first request has headers and `url` has
     * another origin: the web view would send the headers there, too.
     */
    mayRedirectTo: (url: string) =>
      !('uri' in source) || !source.headers || originOf(url) === originOf(source.uri),
  };
}
