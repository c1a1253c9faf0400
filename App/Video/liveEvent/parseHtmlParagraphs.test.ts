/*
 * Checks the HTML parser by writing its paragraphs in a Markdown-like form, so that text, bold
 * type and links can be compared as plain strings. The first table covers structure and links in
 * bare text, the second which link targets survive.
 */
import { parseHtmlParagraphs } from './parseHtmlParagraphs';

/** Formats links as "[text](url)" and bold text as "*text*". */
const toMarkdown = (html: string) =>
  parseHtmlParagraphs(html).map((paragraph) =>
    paragraph
      .map(({ type, content, link }) => {
        const text = type.startsWith('bold') ? `*${content}*` : content;
        // The type names are `text`, `boldText`, `link` and `boldLink`. Lower case is needed to
        // find both link types by their ending.
        return type.toLowerCase().endsWith('link') ? `[${text}](${link})` : text;
      })
      .join(''),
  );

// In the table row, both first cells lose their leading em space, because a paragraph is trimmed
// at its start. The unclosed iframe swallows the rest of its input.
test.each([
  ['没有标签', ['没有标签']],
  ['', []],
  ['<p>一 &amp; 二</p>\n <p>  三<br/>四</p><p>&nbsp;</p>', ['一 & 二', '三\n四']],
  ['<h2>题</h2>一<b>二<i>三</i></b>', ['*题*', '一*二**三*']],
  [
    '<table><tr><th>一</th><th>二</th></tr><tr><td>三<td>四&emsp;五</table>',
    ['一\u2003二', '三\u2003四\u2003五'],
  ],
  ['<ul><li>一</li><li></li><li>二</li></ul>', ['• 一', '• 二']],
  [
    '<a href="https://a.example/?x=1&amp;y=2">看<b>这里</b></a>。',
    ['[看](https://a.example/?x=1&y=2)[*这里*](https://a.example/?x=1&y=2)。'],
  ],
  ['<A href="https://a.example/">看</A>', ['[看](https://a.example/)']],
  [
    '见www.a.com/1，或https://a.example/2步道。',
    ['见[www.a.com/1](https://www.a.com/1)，或[https://a.example/2](https://a.example/2)步道。'],
  ],
  [
    '一<script>if (a<b) "</p>"</script>二<STYLE>p{}</STYLE>三<iframe src="https://a.example">四',
    ['一二三'],
  ],
  ['一 < 二<!-- 三 --> <a href="四', ['一 < 二 <a href="四']],
])('%s', (html, paragraphs) => {
  expect(toMarkdown(html)).toEqual(paragraphs);
});

test.each([
  ['https://a.example/', true],
  ['zabro://article?id=7', true],
  ['mailto:a@a.example', true],
  ['tel:12345678', true],
  ['javascript:alert(1)', false],
  ['java&#10;script:alert(1)', false],
  ['data:text/html,<script>alert(1)</script>', false],
  ['intent://a.example#Intent;scheme=https;end', false],
  ['/article/7', false],
])('links to %s are allowed: %s', (url, isLink) => {
  // A rejected target costs only the link: the text inside the element must remain.
  expect(toMarkdown(`<a href="${url}">看</a>`)).toEqual([isLink ? `[看](${url})` : '看']);
});
