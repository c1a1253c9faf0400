import { defineSlice } from '@/Store/slice';
import type { BarArticle } from './ArticleInput';
import type { CommentableArticle } from './commentArticle';

export type OpenedComments = {
  article: BarArticle & CommentableArticle;
  /**
   * The route key of the screen that opened the sheet. The sheet is visible only while this screen is
   * focused.
   */
  screenKey: string;
};

/** Stores which article's comments are open in the comment sheet. */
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
