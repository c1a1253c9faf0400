import { LinkifyIt } from 'linkify-it';
import { tokenizeMarkup } from '@/Backend/markup';
import type { TextToken } from '@/Blocks';
import { isAppProtocol, isHttpProtocol, isPhoneOrMailLink, parseLink } from '@/Links';

/** Converts HTML to paragraphs of text. Only links and bold text keep their formatting. */
export function parseHtmlParagraphs(html: string): TextToken[][] {
  const paragraphs: TextToken[][] = [[]];
  let boldDepth = 0;
  let link = '';
  const addText = (text: string) => {
    const paragraph = paragraphs.at(-1) ?? [];
    const content = paragraph.length ? text : text.trimStart();
    const found = link ? [{ content, link }] : splitTextAtLinks(content);
    paragraph.push(
      ...found.map((piece) => ({ ...piece, type: getTextTokenType(piece.link, boldDepth > 0) })),
    );
  };
  for (const piece of tokenizeMarkup(html.replace(ignoredElements, ''))) {
    if (piece.kind === 'text') {
      addText(piece.text.replace(/[ \t\r\n]+/g, ' '));
      continue;
    }
    const isStart = piece.kind === 'start';
    const name = piece.name.toLowerCase();
    if (name === 'br') addText('\n');
    if (name === 'a') link = isStart ? getSafeLink(piece.attributes.href) : '';
    if (boldTags.test(name)) boldDepth = Math.max(0, boldDepth + (isStart ? 1 : -1));
    if (blockTags.test(name)) paragraphs.push([]);
    if (name === 'li' && isStart) addText('• ');
    if (cellTags.test(name) && isStart) addText('\u2003');
  }
  return paragraphs.filter((paragraph) => paragraph.some(({ content }) => /[^\s•]/.test(content)));
}

/** Elements that are removed together with their content. */
const ignoredElements = /<(script|style|iframe|object|template)\b[\s\S]*?(?:<\/\1\s*>|$)/gi;
const boldTags = /^(b|strong|h[1-6])$/;
const blockTags = /^(p|div|h[1-6]|ul|ol|li|blockquote|section|table|tr)$/;
const cellTags = /^t[dh]$/;

const getTextTokenType = (link: string, isBold: boolean) =>
  link ? (isBold ? 'boldLink' : 'link') : isBold ? 'boldText' : 'text';

/** Returns the URL of a web, app, phone or mail link. Returns an empty string for all other links, such as scripts. */
function getSafeLink(url = ''): string {
  const link = parseLink(url);
  return isHttpProtocol(link) || isAppProtocol(link) || isPhoneOrMailLink(link) ? link.href : '';
}

const linkify = new LinkifyIt({ fuzzyLink: true, fuzzyEmail: false });

/** Matches text between Chinese characters, which may contain URLs. Chinese text has no spaces around URLs. */
const nonChinese = /[^\u2e80-\u9fff\uff00-\uffef]+/g;

function splitTextAtLinks(text: string): { content: string; link: string }[] {
  const pieces: { content: string; link: string }[] = [];
  let end = 0;
  const addPiece = (until: number, link = '') => {
    if (until > end) pieces.push({ content: text.slice(end, until), link });
    end = until;
  };
  for (const { 0: segment, index: start } of text.matchAll(nonChinese)) {
    for (const { index, lastIndex, schema, text: found } of linkify.match(segment) ?? []) {
      addPiece(start + index);
      addPiece(start + lastIndex, getSafeLink(schema ? found : `https://${found}`));
    }
  }
  addPiece(text.length);
  return pieces;
}
