import { useState } from 'react';

/**
 * The pages that a reader has begun to turn outlive the list that they come from: when it is emptied or
 * loaded anew behind him they stay, and what the list has besides them comes at their end.
 *
 *   const pages = useLastingPages(articleIds);
 *   <Pager count={pages.length} keyOf={(page) => pages[page] ?? ''} … />
 */
export function useLastingPages(keys: readonly string[]): readonly string[] {
  const [pages, setPages] = useState<readonly string[]>([]);
  const all = new Set([...pages, ...keys]);
  if (all.size === pages.length) return pages;
  const grown = [...all];
  setPages(grown);
  return grown;
}
