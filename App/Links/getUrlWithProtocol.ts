/** The server sends image URLs without a scheme. */
export const getUrlWithProtocol = (url: string): string =>
  url.startsWith('http') ? url : `http:${url}`;
