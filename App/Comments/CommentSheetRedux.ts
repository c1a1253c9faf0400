import { defineSlice } from '@/Store/slice';
import type { BarArticle } from './ArticleInput';
import type { CommentableArticle } from './commentArticle';

export type OpenedComments = {
  article: BarArticle & CommentableArticle;
  /** The screen over which the sheet lies. It closes with it, and steps aside while another is in front. */
  screenKey: string;
};

/** The comments that lie over a screen. */
export const CommentSheetSlice = defineSlice(
  {
    key: 'ui.commentSheet',
    initial: { opened: null as OpenedComments | null },
    resetOn: 'nothing',
  },
  (on) => ({
    openComment: on(
      (article: OpenedComments['article'], screenKey: string) => ({ article, screenKey }),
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
