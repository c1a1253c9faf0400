import type { Page } from 'playwright-core';

const CARDS = 300;

/** What `measureBaselineRenderTimes` renders, as described in the benchmark's output. */
export const BASELINE = `${CARDS} plain cards`;

/** Measures how fast this machine renders cards without the app. Returns the time of each run. */
export const measureBaselineRenderTimes = (page: Page) =>
  page.evaluate(measureCardRendering, CARDS);

async function measureCardRendering(count: number) {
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
    const start = performance.now();
    for (let at = 0; at < count; at++) {
      const title = `${turn}.${at} The ferry to the lighthouse leaves earlier from Monday on`;
      const text = createElement(
        'div',
        createElement('h3', title),
        createElement('p', `Harbour | ${at} minutes ago`),
      );
      document.body.append(createElement('article', text, createElement('i')));
    }
    // Reading `offsetHeight` forces the browser to finish the layout.
    if (document.body.offsetHeight) times.push(performance.now() - start);
  }
  return times;
}
