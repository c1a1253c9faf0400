import encodeQR from 'qr';

/** A code to be scanned, dark on white in every appearance. */
export const renderQrCode = (text: string): string =>
  `<figure style="margin:16px auto;width:176px;padding:12px;background:#fff;border-radius:12px">${encodeQR(text, 'svg')}</figure>`;
