import { useRef } from 'react';
import { useDispatch } from '@/Store/hooks';
import { ArticleActions, type RelatedArticle } from './ArticleRedux';
import type { ArticleReports } from './ArticleTracking';
import type { ArticleRow } from './articleRows';
import type { KnownArticle } from './useArticle';

/** With this row in sight the related articles are asked for: on a long page the reader is on his way down. */
function relatedWantedAt(rows: readonly ArticleRow[]) {
  const sections = new Set(rows.map(({ section }) => section)).size;
  if (sections <= 3) return 0;
  return sections <= 6 ? 3 : 5;
}

type Options = {
  article: KnownArticle;
  related: readonly RelatedArticle[];
  rows: readonly ArticleRow[];
  reports: ArticleReports;
  onEnd: (isInSight: boolean) => void;
};

/** Follows the reader down the page: what he reaches is reported, each thing once. */
export function useReach({ article, related, rows, reports, onEnd }: Options) {
  const dispatch = useDispatch();
  const reached = useRef(new Set<string>());
  const isRelatedAsked = useRef(false);

  return {
    /** Takes the positions of the rows in sight. */
    reach(inSight: readonly number[]) {
      const lowest = inSight.at(-1);
      const end = rows.findIndex(({ section }) => section === 'end');
      // Without an end there is no text yet.
      if (lowest === undefined || end < 0) return;
      for (const [position, { section, at }] of rows.entries()) {
        if (!inSight.includes(position)) continue;
        if (position >= end) reports.reachShortCut(article);
        const key = `${section}-${at}`;
        if (reached.current.has(key)) continue;
        reached.current.add(key);
        if (section === 'related') reports.related('reachRelated', article, related, at);
        if (section === 'block') {
          const total_block = article.blocks?.length ?? 0;
          reports.report('reachBlock', article, { block_id: at + 1, total_block });
        }
      }
      onEnd(lowest >= end);
      if (!isRelatedAsked.current && lowest >= relatedWantedAt(rows)) {
        isRelatedAsked.current = true;
        dispatch(ArticleActions.relatedArticleRequest(article.articleId));
      }
    },
    /** After a refresh the related articles are asked for once more. */
    startAnew() {
      isRelatedAsked.current = false;
    },
  };
}
