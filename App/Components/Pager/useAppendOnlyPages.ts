import { useState } from 'react';

/**
 * The pages that a reader has begun to turn outlive the list that they come from: when it is emptied or
 * loaded anew behind him they stay, and what the list has besides them comes at their end.
 *
 *   const pages = useAppendOnlyPages(articles, ({ articleId }) => articleId);
 */
export function useAppendOnlyPages<Item>(
  items: readonly Item[],
  keyOf: (item: Item) => string,
): readonly Item[] {
  const [pages, setPages] = useState<readonly Item[]>([]);
  const known = new Set(pages.map(keyOf));
  const more = items.filter((item) => {
    const isNew = !known.has(keyOf(item));
    known.add(keyOf(item));
    return isNew;
  });
  if (more.length === 0) return pages;
  const grown = [...pages, ...more];
  setPages(grown);
  return grown;
}
