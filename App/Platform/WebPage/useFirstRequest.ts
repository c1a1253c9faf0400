import { useState } from 'react';
import { originOf } from './pageRecord';
import type { PageProps, PageSource } from './webPageProps';

/** First request of the web view, with its headers. */
export function useFirstRequest(firstSource: PageSource, headersFor: PageProps['headersFor']) {
  const addHeaders = (source: PageSource) =>
    'uri' in source ? { ...source, headers: headersFor?.(source.uri) } : source;
  const [request, setRequest] = useState(() => ({ id: 0, source: addHeaders(firstSource) }));
  const { id, source } = request;
  return {
    /** As the `key` of the web view: another request needs another web view. */
    id,
    source,
    replace: (next: PageSource) => setRequest({ id: id + 1, source: addHeaders(next) }),
    /** After a redirect the web view sends the same headers, which are only meant for the first origin. */
    mayRedirectTo: (url: string) =>
      !('uri' in source) || !source.headers || originOf(url) === originOf(source.uri),
  };
}
