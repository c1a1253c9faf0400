/*
 * Checks `textOfHtml` by writing each paragraph as one string with marks for links and bold text.
 * The cases cover blank and nested elements, links in tags and in bare text, removed elements and
 * broken markup.
 */
import { textOfHtml } from './textOfHtml';

/** A link as "[text](address)", bold letters as "*text*". */
const drawn = (html: string) =>
  textOfHtml(html).map((paragraph) =>
    paragraph
      .map(({ type, content, link }) => {
        const text = type.startsWith('bold') ? `*${content}*` : content;
        return type.toLowerCase().endsWith('link') ? `[${text}](${link})` : text;
      })
      .join(''),
  );

test.each([
  ['没有标签', ['没有标签']],
  ['', []],
  ['<p>一 &amp; 二</p>\n <p>  三<br/>四</p><p>&nbsp;</p>', ['一 & 二', '三\n四']],
  ['<h2>题</h2>一<b>二<i>三</i></b>', ['*题*', '一*二**三*']],
  ['<ul><li>一</li><li></li><li>二</li></ul>', ['• 一', '• 二']],
  [
    '<a href="https://a.example/?x=1&amp;y=2">看<b>这里</b></a>。',
    ['[看](https://a.example/?x=1&y=2)[*这里*](https://a.example/?x=1&y=2)。'],
  ],
  ['<A href="https://a.example/">看</A>', ['[看](https://a.example/)']],
  ['<a href="javascript:alert(1)">看</a><a href="zabro://x">看</a>', ['看看']],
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
  expect(drawn(html)).toEqual(paragraphs);
});
