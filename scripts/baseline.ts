import type { Page } from 'playwright-core';

const CARDS = 300;

/** What the yardstick is, for whoever reads a table. */
export const BASELINE = `${CARDS} plain cards`;

/**
 * Draws a fixed number of cards into an empty page, again and again, and gives the time of each: what this
 * machine's browser needs for ordinary work. Nothing of the app has a part in it.
 */
export const measureBaseline = (page: Page) => page.evaluate(renderCards, CARDS);

/** Runs in the page. */
async function renderCards(count: number) {
  const style = document.createElement('style');
  style.textContent = `
    article { display: flex; padding: 12px; border-bottom: 4px solid #e6e7e8; font: 18px/24px sans-serif }
    article div { flex: 1 }
    p { margin: 8px 0 0; font-size: 12px; color: #777 }
    i { width: 128px; height: 96px; border-radius: 2px; background: #0001 }`;
  document.head.append(style);
  const createElement = (tag: string, ...children: (Node | string)[]) => {
    const element = document.createElement(tag);
    element.append(...children);
    return element;
  };

  const times: number[] = [];
  for (let turn = 0; turn < 5; turn++) {
    document.body.replaceChildren();
    await new Promise(requestAnimationFrame);
    const begun = performance.now();
    for (let at = 0; at < count; at++) {
      const title = `${turn}.${at} The ferry to the lighthouse leaves earlier from Monday on`;
      const text = createElement(
        'div',
        createElement('h3', title),
        createElement('p', `Harbour | ${at} minutes ago`),
      );
      document.body.append(createElement('article', text, createElement('i')));
    }
    // Whoever asks for a height waits until all is laid out.
    if (document.body.offsetHeight) times.push(performance.now() - begun);
  }
  return times;
}
