import { getSignInOwner } from '@/Account';
import type { Action } from '@/Store/action';
import { put, type SagaGenerator, select } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import type { Typing } from './ArticleDetailAction';
import type { AnsweredComment } from './hot/HotCommentRedux';
import { type Field, HOT, type Note, UnsentActions, type Words } from './UnsentRedux';

/** The account under which what somebody wrote waits for him. */
export const writerOf = (state: StoreState) => getSignInOwner('sso', state) ?? '';

/** A field in which he writes, or wrote until he signed out. */
export const fieldOf = (state: StoreState, writer: string, field: string): Field => ({
  writer,
  field,
  hasLeft: writer !== writerOf(state),
});

const notesIn = (state: StoreState, field: string, is: Note['is']) => {
  const writer = writerOf(state);
  return state.unsentWords.notes.filter(
    (note) => note.is === is && note.writer === writer && note.field === field,
  );
};

/** What others will read below an article, and is on its way there. */
export const sentBelow = (state: StoreState, articleId: string): Typing | undefined =>
  notesIn(state, articleId, 'onItsWay')
    .map(({ words }) => words)
    .find((words) => words.type === 'comment' || words.type === 'reply');

/**
 * What comes back with a press below an article. By the field that is a comment, or an answer that was sent; by the
 * buttons at a comment it is what he began there.
 */
export function waitingBelow(
  state: StoreState,
  articleId: string,
  pressed: Typing = { type: 'comment' },
): Typing | undefined {
  const found = notesIn(state, articleId, 'waiting').find(({ words, sentAfter }) =>
    pressed.type === 'comment'
      ? words.type === 'comment' || (words.type === 'reply' && sentAfter !== undefined)
      : words.type === pressed.type && words.comment.id === pressed.comment.id,
  );
  return found?.words.type === 'hotReply' ? undefined : found?.words;
}

/**
 * Hot comments come and go: an answer that was sent waits before any other, one begun for its own comment. Without a
 * bar nothing stands in its field: one that was refused under another screen waits, too.
 */
export function waitingAnswer(state: StoreState, { comment_id }: AnsweredComment) {
  const isBarOpen = state.hotComment.hotCommentAction.type !== 'idle';
  const inField = isBarOpen ? [] : notesIn(state, HOT, 'inField');
  const answers = [...inField, ...notesIn(state, HOT, 'waiting')].flatMap(({ words, sentAfter }) =>
    words.type === 'hotReply' ? [{ words, wasSent: sentAfter !== undefined }] : [],
  );
  const answer =
    answers.find(({ wasSent }) => wasSent) ??
    answers.find(({ words }) => words.comment.comment_id === comment_id);
  return answer?.words;
}

/** A text that comes back to the reader. What he has written since stays above it. */
export const joined = (text: string, back = '') =>
  text.includes(back) ? text : [text, back].filter(Boolean).join('\n');

type Sending<A, W> = {
  /** The article whose thread will show it. */
  articleId(action: A): string;
  wordsOf(action: A): W;
  /** Words that the service refuses it gives back by `wordsBack`. */
  send(action: A, words: W): SagaGenerator;
};

/** Sends what a reader wrote, and keeps it for him until it was taken, also when he leaves or the app ends. */
export const sendWords = <A extends Action, W extends Words>({
  articleId,
  wordsOf,
  send,
}: Sending<A, W>) =>
  function* (action: A): SagaGenerator {
    const state = yield* select((whole) => whole);
    const words = wordsOf(action);
    const field = words.type === 'hotReply' ? HOT : articleId(action);
    const newest = state.comments.commentMap
      .filter((comment) => comment.articleId === articleId(action))
      .reduce((latest, { createdAt }) => Math.max(latest, Number(createdAt) || 0), 0);
    yield* put(UnsentActions.wordsSent({ writer: writerOf(state), field }, words, newest));
    let hasEnded = false;
    try {
      yield* send(action, words);
      hasEnded = true;
    } finally {
      const { wordsTaken, wordsBack } = UnsentActions;
      yield* put(hasEnded ? wordsTaken(words) : wordsBack(words, 'waiting'));
    }
  };
