/** A fragment as a whole page. Its addresses get a scheme: https, unless plain http is allowed. */
export function generateHtml(fragment: string, isInsecure = false): string {
  const scheme = isInsecure ? 'http' : 'https';
  const complete = fragment.replace(/(^|["'])\/\//g, `$1${scheme}://`);
  const body = isInsecure ? complete : complete.replaceAll('http://', 'https://');
  return `<!DOCTYPE html><html><head><meta charset="utf-8"><meta name="viewport" content="width=device-width"></head><body>${body}</body></html>`;
}
