import type { Page } from 'playwright-core';
import { screenReaderTexts } from '../App/I18n/screenReaderTexts.ts';
import { texts } from '../App/I18n/texts.ts';
import { textsByScript } from '../App/I18n/textsByScript.ts';

const keys = new Set(Object.keys({ ...texts, ...textsByScript, ...screenReaderTexts }));

/**
 * What is wrong with the screen in front: its text is missing, a key shows, the window cuts a text off, a
 * scrollbar takes room, or a screen reader has nothing to say.
 */
export async function faultsIn(page: Page, expected: string): Promise<string[]> {
  const shown = await page.evaluate(readScreen);
  const embedded = await Promise.all(
    page.frames().map((frame) => frame.evaluate(readFrame).catch(() => ({ text: '', taken: 0 }))),
  );
  // A text is in several pieces where it has a number or a link.
  const whole = [
    ...shown.map(({ text }) => text),
    ...embedded.slice(1).map(({ text }) => text),
  ].join('');
  return [
    ...(whole.includes(expected) ? [] : [`without "${expected}"`]),
    ...(await page.evaluate(readNames)),
    ...(await page.evaluate(readScrollbars)),
    ...embedded.flatMap(({ taken }) =>
      taken > 0 ? `the scrollbar of a frame takes ${taken}` : [],
    ),
    ...shown.flatMap(({ text, isCut }) => {
      if (isCut) return `cut off: ${text}`;
      return keys.has(text) || text.includes('%{') ? `a key: ${text}` : [];
    }),
  ];
}

/** Runs in the page, as a screen reader goes through it. */
function readNames(): string[] {
  const button = 'button, [role=button]';
  const named = `${button}, h1, [role=heading], [role=progressbar]`;
  return [...document.querySelectorAll(named)]
    .filter((one) => one.checkVisibility() && !one.closest('[aria-hidden=true], [inert]'))
    .flatMap((one) => {
      const name = (one.ariaLabel || one.textContent || '').trim();
      if (!name) return `without a name: ${one.role ?? one.localName}`;
      const isWithin = one.matches(button) && one.parentElement?.closest(button);
      return isWithin ? `a button in a button: ${name}` : [];
    });
}

/** Runs in a frame. */
const readFrame = () => ({
  text: document.body.textContent ?? '',
  taken: innerWidth - document.documentElement.clientWidth,
});

/** Runs in the page. What scrolls is as wide inside as outside. */
const readScrollbars = () =>
  [...document.querySelectorAll<HTMLElement>('*')]
    .filter((one) => /auto|scroll/.test(getComputedStyle(one).overflow))
    .map((one) => one.offsetWidth - one.clientWidth - 2 * one.clientLeft)
    .filter((taken) => taken > 0)
    .map((taken) => `a scrollbar takes ${taken}`);

/** Runs in the page. Texts in fields count, too. */
function readScreen() {
  const shown: { text: string; isCut: boolean }[] = [];
  const read = (text: string, element: Element, place: Element | Range) => {
    const { left, right, top, bottom, width } = place.getBoundingClientRect();
    // A screen with another over it is hidden from screen readers.
    if (!width || !element.checkVisibility() || element.closest('[aria-hidden=true], [inert]'))
      return;
    const around: CSSStyleDeclaration[] = [];
    for (let one: Element | null = element; one; one = one.parentElement)
      around.push(getComputedStyle(one));
    const canScroll = (axis: 'overflowX' | 'overflowY') =>
      around.some((style) => /auto|scroll/.test(style[axis]));
    const crosses = (from: number, to: number, edge: number) => from < edge - 1 && to > edge + 1;
    const isCut =
      !around.some(({ textOverflow }) => textOverflow === 'ellipsis') &&
      ((!canScroll('overflowX') && (crosses(left, right, 0) || crosses(left, right, innerWidth))) ||
        (!canScroll('overflowY') && crosses(top, bottom, innerHeight)));
    shown.push({ text, isCut });
  };
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const { currentNode: node } = texts;
    const place = document.createRange();
    place.selectNodeContents(node);
    if (node.parentElement) read(node.textContent ?? '', node.parentElement, place);
  }
  for (const field of document.querySelectorAll<HTMLInputElement>('input, textarea'))
    read(field.value || field.placeholder, field, field);
  return shown;
}
