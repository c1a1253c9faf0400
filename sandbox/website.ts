/*
 * Turns a path and a language header into a finished HTML page. The newsroom is opened once and
 * shared by later requests. Each request looks up a story, builds the article or the headline
 * list, and wraps it with page. Conversion to traditional Chinese comes last and covers the whole
 * document, so the parts are all written in simplified Chinese.
 */
import { openNewsroom, type Published } from './news/newsroom.ts';
import { traditional } from './script.ts';
import { type Reply, reply } from './service.ts';

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };
/**
 * Escapes text for element content and double-quoted attributes. A single pass handles each sign
 * once, so the ampersand of a new entity is not escaped again.
 */
const html = (text: string) => text.replace(/[&<>"]/g, (sign) => escapes[sign] ?? sign);

/**
 * The publisher's web pages, in the script of the reader's browser: an article by its number, the
 * headlines of the day for any other path.
 */
export function openWebsite() {
  const newsroom = openNewsroom(new Date());
  return async (path: string, languages = ''): Promise<Reply> => {
    // Takes the digits at the end of the path: /article/64001 gives 64001. If no story has that
    // ID, the first twelve headlines are shown.
    const story = newsroom.story(/\d+$/.exec(path)?.[0] ?? '');
    const body = story ? article(story) : headlines(newsroom.stories.slice(0, 12));
    const shown = page(story?.title ?? 'Vornix 早报', body);
    // Looks only at the start of the header, so the reader's first choice decides: zh-TW or
    // zh-Hant matches, while "en, zh-TW" and zh-CN stay simplified.
    const isTraditional = /^zh-(TW|HK|Hant)/i.test(languages);
    return reply(200, isTraditional ? (await traditional())(shown) : shown, {
      'Content-Type': 'text/html; charset=utf-8',
    });
  };
}

/**
 * The version selects the image format: the article asks for w1280r16_9, the list for w320r4_3.
 */
const picture = ({ scene, id }: Published, version: string) =>
  `<img alt="" src="{sandbox}/media/${scene}/${id}.webp?v=${version}">`;

/**
 * The summary becomes the first paragraph. A line such as "## 标题" loses three characters and
 * becomes a subheading; quote and caption lines lose their two-character prefix and become plain
 * paragraphs.
 */
const article = (
  story: Published,
) => `<article>${picture(story, 'w1280r16_9')}<h1>${html(story.title)}</h1>
<p class="by">${html(story.section.name)} · ${html(story.author)}</p>
${[story.summary, ...story.body]
  .map((line) =>
    line.startsWith('## ')
      ? `<h2>${html(line.slice(3))}</h2>`
      : `<p>${html(line.replace(/^[>!] /, ''))}</p>`,
  )
  .join('\n')}</article>`;

/**
 * Links carry the story ID at the end of the path, where the lookup in openWebsite expects it.
 */
const headlines = (stories: Published[]) =>
  `<h1>Vornix 早报</h1><ul>${stories
    .map(
      (story) =>
        `<li><a href="/article/${story.id}">${picture(story, 'w320r4_3')}<span><b>${html(story.title)}</b>${html(story.section.name)}</span></a></li>`,
    )
    .join('')}</ul>`;

/**
 * Only the title is escaped here. The body goes in as markup, so whoever builds it must escape its
 * text first.
 */
const page = (title: string, body: string) => `<!doctype html>
<html lang="zh"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1">
<title>${html(title)}</title><style>
:root{color-scheme:light dark;--line:#8883}
body{margin:0 auto;max-width:640px;padding:0 16px 48px;font:17px/1.8 "PingFang SC","Noto Sans CJK SC",sans-serif}
header{padding:14px 0;border-bottom:3px solid #f5821f;font-weight:700;letter-spacing:1px}
header a,li a{color:inherit;text-decoration:none}
h1{font-size:24px;line-height:1.4}h2{font-size:19px}.by,li span{color:#888;font-size:14px}
article img{width:100%;margin-top:16px;border-radius:6px}
ul{padding:0;list-style:none}li a{display:flex;gap:12px;padding:12px 0;border-bottom:1px solid var(--line)}
li img{width:112px;height:84px;border-radius:4px}li b{display:block;color:CanvasText;font-size:16px;line-height:1.5}
</style><header><a href="/">Vornix</a></header>${body}</html>`;
