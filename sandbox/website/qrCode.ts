import encodeQR from 'qr';

/** A QR code. Dark on white in dark mode too, so that scanners can read it. */
export const renderQrCode = (text: string): string =>
  `<figure style="margin:16px auto;width:176px;padding:12px;background:#fff;border-radius:12px">${encodeQR(text, 'svg')}</figure>`;
