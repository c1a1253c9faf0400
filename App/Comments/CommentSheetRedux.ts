import { defineSlice } from '@/Store/slice';
import type { BarArticle } from './ArticleInput';
import type { CommentArticle } from './CommentRenderObject';

type Opened = {
  article: BarArticle & CommentArticle;
  /** The screen over which the sheet lies; while another is in front, the sheet steps aside. */
  screenKey: string | null;
};

/** The comments that lie over a screen. */
export const CommentSheetSlice = defineSlice(
  { key: 'ui.commentSheet', initial: { opened: null as Opened | null } },
  (on) => ({
    openComment: on(
      (article: Opened['article'], screenKey: string | null) => ({ article, screenKey }),
      (_, { article, screenKey }) => ({ opened: { article, screenKey } }),
    ),
    closeComment: on(undefined, () => ({ opened: null })),
  }),
);

export const { Actions: CommentSheetActions } = CommentSheetSlice;

declare module '@/Store/state' {
  interface UiState {
    commentSheet: (typeof CommentSheetSlice)['initial'];
  }
}
