/** Wraps an HTML fragment in a page. All URLs in the page use https, unless `isInsecure` is true. */
export function generateHtml(fragment: string, isInsecure = false): string {
  const scheme = isInsecure ? 'http' : 'https';
  const withSchemes = fragment.replace(/(^|["'])\/\//g, `$1${scheme}://`);
  const body = isInsecure ? withSchemes : withSchemes.replaceAll('http://', 'https://');
  return `<!DOCTYPE html><html><head><meta charset="utf-8"><meta name="viewport" content="width=device-width"></head><body>${body}</body></html>`;
}
