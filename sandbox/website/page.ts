/**
 * Supplies the frame that the website's pages share: head, styles, header and text escaping. A
 * page module passes its site, title and finished body to renderPage and gets back a complete
 * document.
 */
const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };
/**
 * Turns "a<b" into "a&lt;b". Single quotes stay as they are, so an attribute that holds the result
 * needs double quotes.
 */
export const escapeHtml = (text: string) =>
  text.replace(/[&<>"]/g, (sign) => escapes[sign] ?? sign);

/** Name and accent color of a website, shown on all its pages. */
type Site = { name: string; color: string };
export const vornix: Site = { name: 'Vornix', color: '#f5821f' };

/**
 * Only the title is escaped; name, color and body are inserted as they are, so callers must escape
 * text in the body. The color becomes the CSS variable --own, which page styles can reuse. Keep
 * the doctype as written: createWebsite searches for it to insert its script.
 */
export const renderPage = ({ name, color }: Site, title: string, body: string) => `<!doctype html>
<html lang="zh"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1">
<title>${escapeHtml(title)}</title><style>
:root{color-scheme:light dark;--line:#8883;--own:${color}}
body{margin:0 auto;max-width:640px;padding:0 16px 48px;font:17px/1.8 "PingFang SC","Noto Sans CJK SC",sans-serif}
header{padding:14px 0;border-bottom:3px solid var(--own);font-weight:700;letter-spacing:1px}
header a,li a{color:inherit;text-decoration:none}
h1{font-size:24px;line-height:1.4}h2{font-size:19px}.by,li span{color:#888;font-size:14px}
article img{width:100%;margin-top:16px;border-radius:6px}article a{color:var(--own)}
ul{padding:0;list-style:none}li a{display:flex;gap:12px;padding:12px 0;border-bottom:1px solid var(--line)}
li img{width:112px;height:84px;border-radius:4px}li b{display:block;color:CanvasText;font-size:16px;line-height:1.5}
</style><header><a href="/">${name}</a></header>${body}</html>`;
