import { useState } from 'react';

/**
 * Returns one item per page. Existing pages never move, and new items are added at the end:
 *
 *   const pages = useAppendOnlyPages(articles, ({ articleId }) => articleId);
 */
export function useAppendOnlyPages<Item>(
  items: readonly Item[],
  getKey: (item: Item) => string,
): readonly Item[] {
  const [pages, setPages] = useState<readonly Item[]>([]);
  const keys = new Set(pages.map(getKey));
  const added = items.filter((item) => {
    const isNew = !keys.has(getKey(item));
    keys.add(getKey(item));
    return isNew;
  });
  if (added.length === 0) return pages;
  const next = [...pages, ...added];
  setPages(next);
  return next;
}
