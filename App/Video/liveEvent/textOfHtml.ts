/*
 * Turns HTML into paragraphs of typed text pieces in one pass over its tags and texts. Tags only
 * change the state that the pass carries, namely the open paragraph, the bold depth and the
 * current link, and `write` stamps that state on each text. Text outside links is also searched
 * for bare addresses. Both kinds of link go through `linkTo`, which decides whether a target is
 * kept.
 */
import { LinkifyIt } from 'linkify-it';
import { tokenizeMarkup } from '@/Backend/markup';
import type { TextToken } from '@/Blocks';
import { isAppProtocol, isHttpProtocol, isPhoneOrMailLink, parseLink } from '@/Links';

/** The text of a piece of HTML by paragraphs. Of its tags only links and bold letters are left. */
export function textOfHtml(html: string): TextToken[][] {
  const paragraphs: TextToken[][] = [[]];
  // A depth rather than a flag, because bold tags nest: in `<b>一<strong>二</strong>三</b>` the last
  // character is still bold.
  let boldness = 0;
  let link = '';
  const write = (text: string) => {
    const paragraph = paragraphs.at(-1) ?? [];
    // Only the start of a paragraph is trimmed. This also removes the em space before the first
    // cell of a row, so it ends up only between cells.
    const content = paragraph.length ? text : text.trimStart();
    const found = link ? [{ content, link }] : withBareAddresses(content);
    paragraph.push(...found.map((piece) => ({ ...piece, type: typeOf(piece.link, boldness > 0) })));
  };
  // These elements have to go before the markup is split, or their content would come out as text.
  for (const piece of tokenizeMarkup(html.replace(strangers, ''))) {
    if (piece.kind === 'text') {
      // Collapses only plain spaces, tabs and line breaks, so a non-breaking space or em space
      // from an entity is kept.
      write(piece.text.replace(/[ \t\r\n]+/g, ' '));
      continue;
    }
    const isStart = piece.kind === 'start';
    const name = piece.name.toLowerCase();
    if (name === 'br') write('\n');
    if (name === 'a') link = isStart ? linkTo(piece.attributes.href) : '';
    // The lower limit stops a stray end tag from cancelling the next bold tag: `</b><b>一</b>` goes
    // from 0 to 1, not from -1 to 0.
    if (isBold.test(name)) boldness = Math.max(0, boldness + (isStart ? 1 : -1));
    // Start and end tags both open a paragraph, so text after a closed block stands apart. The
    // empty paragraphs this creates are dropped at the end, as are those with only a bullet.
    if (isBlock.test(name)) paragraphs.push([]);
    if (name === 'li' && isStart) write('• ');
    if (isCell.test(name) && isStart) write('\u2003');
  }
  return paragraphs.filter((paragraph) => paragraph.some(({ content }) => /[^\s•]/.test(content)));
}

/** They are no text, nor is what stands inside them. */
const strangers = /<(script|style|iframe|object|template)\b[\s\S]*?(?:<\/\1\s*>|$)/gi;
const isBold = /^(b|strong|h[1-6])$/;
const isBlock = /^(p|div|h[1-6]|ul|ol|li|blockquote|section|table|tr)$/;
const isCell = /^t[dh]$/;

const typeOf = (link: string, isHeavy: boolean) =>
  link ? (isHeavy ? 'boldLink' : 'link') : isHeavy ? 'boldText' : 'text';

/** Scripts, files and other apps are none. */
function linkTo(address = ''): string {
  const link = parseLink(address);
  return isHttpProtocol(link) || isAppProtocol(link) || isPhoneOrMailLink(link) ? link.href : '';
}

const addresses = new LinkifyIt({ fuzzyLink: true, fuzzyEmail: false });

/** Chinese leaves no room around an address, and is no part of it. */
const foreign = /[^\u2e80-\u9fff\uff00-\uffef]+/g;

function withBareAddresses(text: string): { content: string; link: string }[] {
  const pieces: { content: string; link: string }[] = [];
  let end = 0;
  // `end` marks how far the text has been taken, so the pieces are in order and together give the
  // whole text. An empty range adds nothing.
  const take = (until: number, link = '') => {
    if (until > end) pieces.push({ content: text.slice(end, until), link });
    end = until;
  };
  // In `见www.a.com/1，` the run starts at 1 and the match spans 0 to 11 within it. The first call
  // takes `见` up to 1, the second the link up to 12.
  for (const { 0: run, index: start } of text.matchAll(foreign)) {
    for (const { index, lastIndex, schema, text: found } of addresses.match(run) ?? []) {
      take(start + index);
      // An address without a scheme gets https, and its visible text stays as written.
      take(start + lastIndex, linkTo(schema ? found : `https://${found}`));
    }
  }
  take(text.length);
  return pieces;
}
