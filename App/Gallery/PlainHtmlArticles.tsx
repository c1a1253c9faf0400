/*
 * Builds 500 sample cards as HTML strings up front and inserts them into one scrolling element in
 * batches, so React renders only the style element and an empty container. As soon as the
 * container exists, the first batch goes in, and scrolling adds further batches well ahead of the
 * visible part. The style sheet depends on the card builder, which uses the display mode of an
 * article as the class of its card.
 */
import { useLayoutEffect, useRef } from 'react';
import type { ArticleEntry } from '@/News';
import { createSampleEntries } from '@/News/sampleEntries';

/**
 * Renders the sample articles as plain HTML without React, to measure how much time the browser itself needs.
 */
export function PlainHtmlArticles() {
  const list = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => (list.current ? appendCardsOnScroll(list.current) : undefined), []);
  return (
    <>
      <style>{css}</style>
      <div ref={list} className="plain" />
    </>
  );
}

const BATCH_SIZE = 25;

function appendCardsOnScroll(list: HTMLElement) {
  const cards = createSampleEntries(500).map(createCardHtml);
  // Taking a batch also removes it from `cards`, so the length of the array is the number of cards
  // still to insert. The 500 cards make 20 batches of 25.
  const appendBatch = () =>
    list.insertAdjacentHTML('beforeend', cards.splice(0, BATCH_SIZE).join(''));
  const renderAhead = () => {
    // Keeps about five screens of cards below the visible one. With a window height of 800 and a
    // scroll position of 1000, batches are added until the content is at least 5800 high. The
    // check of `cards.length` ends the loop near the bottom, where no more cards can raise the
    // height.
    while (cards.length && list.scrollTop + 6 * innerHeight > list.scrollHeight) appendBatch();
  };
  // Has to run without waiting for a scroll event, as an empty container can't be scrolled.
  appendBatch();
  list.addEventListener('scroll', renderAhead, { passive: true });
}

function createCardHtml({ data }: ArticleEntry, index: number): string {
  const { mainImage, thumbnails, displayMode, title, mainCategory, tags } = data;
  const renderImage = (media: typeof mainImage, version: string) =>
    `<img src="${media.cdnUrl}?v=${version}">`;
  const heading = `<h2 data-testid="articleList-articleTitle${index}">${title}</h2>`;
  const bodies: Record<string, string> = {
    big_image: renderImage(mainImage, 'w640r16_9') + heading,
    three_images: `<div>${thumbnails.map((one) => renderImage(one, 'w320r4_3')).join('')}</div>${heading}`,
    small_image: `<div>${renderImage(mainImage, 'w320r4_3')}${heading}</div>`,
  };
  const info = `${mainCategory} | ${tags.map(({ tagName }) => tagName).join(' ')}`;
  return `<article class="${displayMode}">${bodies[displayMode]}<p>${info}</p></article>`;
}

const css = `
.plain { height: 100vh; overflow: auto; font: 18px/24px sans-serif; color: #1a1e28; background: #fbfcfd }
.plain article { content-visibility: auto; contain-intrinsic-size: 390px 150px; border-bottom: 4px solid #e6e7e8 }
.plain img { display: block; object-fit: cover; background: #0001; width: 128px; height: 96px }
.plain .big_image img { width: 100%; height: 219px }
.plain div { display: flex; justify-content: space-between }
.plain h2 { margin: 10px 12px 0; font: inherit; overflow: hidden; display: -webkit-box; -webkit-box-orient: vertical; -webkit-line-clamp: 2 }
.plain .small_image h2 { flex: 1; align-self: center; -webkit-line-clamp: 3 }
.plain p { margin: 0 12px; font-size: 12px; line-height: 36px; color: #777 }
`;
