/** Adds "http:" to a URL without a scheme, because the server sends image URLs like "//host/7.jpg". */
export const getUrlWithProtocol = (url: string): string =>
  url.startsWith('http') ? url : `http:${url}`;
