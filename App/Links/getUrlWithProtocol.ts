/** Picture addresses come without their scheme. */
export const getUrlWithProtocol = (address: string): string =>
  address.startsWith('http') ? address : `http:${address}`;
