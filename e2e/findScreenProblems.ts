import type { Page } from 'playwright-core';
import { screenReaderTexts } from '../App/I18n/screenReaderTexts.ts';
import { texts } from '../App/I18n/texts.ts';
import { textsByScript } from '../App/I18n/textsByScript.ts';

const textKeys = new Set(Object.keys({ ...texts, ...textsByScript, ...screenReaderTexts }));

/** Returns the problems of the focused screen, such as texts that are cut off or buttons without a name. */
export async function findScreenProblems(page: Page, expectedText: string): Promise<string[]> {
  const shown = await page.evaluate(readScreenTexts);
  const frames = await Promise.all(
    page
      .frames()
      .map((frame) =>
        frame.evaluate(readTextAndMeasureScrollbar).catch(() => ({ text: '', scrollbarWidth: 0 })),
      ),
  );
  // Join all texts to find `expectedText`: a text that contains a number or a link consists of several text nodes.
  const wholeText = [
    ...shown.map(({ text }) => text),
    ...frames.slice(1).map(({ text }) => text),
  ].join('');
  return [
    ...(wholeText.includes(expectedText) ? [] : [`missing text: ${expectedText}`]),
    ...(await page.evaluate(findAccessibilityProblems)),
    ...(await page.evaluate(findScrollbars)),
    ...frames.flatMap(({ scrollbarWidth }) =>
      scrollbarWidth > 0 ? `scrollbar of ${scrollbarWidth} px in a frame` : [],
    ),
    ...shown.flatMap(({ text, isClipped }) => {
      if (isClipped) return `cut off: ${text}`;
      return textKeys.has(text) || text.includes('%{') ? `text key: ${text}` : [];
    }),
  ];
}

/** Runs in the browser. Finds elements without a name for screen readers, and buttons inside buttons. */
function findAccessibilityProblems(): string[] {
  const button = 'button, [role=button]';
  const named = `${button}, h1, [role=heading], [role=progressbar]`;
  return [...document.querySelectorAll(named)]
    .filter(
      (element) => element.checkVisibility() && !element.closest('[aria-hidden=true], [inert]'),
    )
    .flatMap((element) => {
      const name = (element.ariaLabel || element.textContent || '').trim();
      if (!name) return `without a name: ${element.role ?? element.localName}`;
      const isNested = element.matches(button) && element.parentElement?.closest(button);
      return isNested ? `button in a button: ${name}` : [];
    });
}

/** Runs in each frame of the page. Returns the frame's text and the width of its scrollbar. */
const readTextAndMeasureScrollbar = () => ({
  text: document.body.textContent ?? '',
  scrollbarWidth: innerWidth - document.documentElement.clientWidth,
});

/** Runs in the browser. Finds scrollbars that take up space. */
const findScrollbars = () =>
  [...document.querySelectorAll<HTMLElement>('*')]
    .filter((element) => /auto|scroll/.test(getComputedStyle(element).overflow))
    .map((element) => element.offsetWidth - element.clientWidth - 2 * element.clientLeft)
    .filter((width) => width > 0)
    .map((width) => `scrollbar of ${width} px`);

/** Runs in the browser. Returns all texts of the focused screen, including those in input fields. */
function readScreenTexts() {
  const shown: { text: string; isClipped: boolean }[] = [];
  const read = (text: string, element: Element, box: Element | Range) => {
    const { left, right, top, bottom, width } = box.getBoundingClientRect();
    // Skip texts that are hidden or on a covered screen. Covered screens have `aria-hidden` or `inert`.
    if (!width || !element.checkVisibility() || element.closest('[aria-hidden=true], [inert]'))
      return;
    const styles: CSSStyleDeclaration[] = [];
    for (let parent: Element | null = element; parent; parent = parent.parentElement)
      styles.push(getComputedStyle(parent));
    const canScroll = (axis: 'overflowX' | 'overflowY') =>
      styles.some((style) => /auto|scroll/.test(style[axis]));
    const crosses = (start: number, end: number, edge: number) =>
      start < edge - 1 && end > edge + 1;
    const isClipped =
      !styles.some(({ textOverflow }) => textOverflow === 'ellipsis') &&
      ((!canScroll('overflowX') && (crosses(left, right, 0) || crosses(left, right, innerWidth))) ||
        (!canScroll('overflowY') && crosses(top, bottom, innerHeight)));
    shown.push({ text, isClipped });
  };
  const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) {
    const { currentNode: node } = walker;
    const range = document.createRange();
    range.selectNodeContents(node);
    if (node.parentElement) read(node.textContent ?? '', node.parentElement, range);
  }
  for (const field of document.querySelectorAll<HTMLInputElement>('input, textarea'))
    read(field.value || field.placeholder, field, field);
  return shown;
}
