import { holderOf } from '@/Account';
import type { Action } from '@/Store/action';
import { put, type Steps, select } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import type { Typing } from './ArticleDetailAction';
import type { AnsweredComment } from './hot/HotCommentRedux';
import { HOT, UnsentActions, type Words } from './UnsentRedux';

/** The account under which what somebody wrote waits for him. */
export const writerOf = (state: StoreState) => holderOf('signOn', state) ?? '';

const waitingIn = (state: StoreState, field: string) => {
  const writer = writerOf(state);
  return state.unsentWords.notes.filter(
    (note) => note.is === 'waiting' && note.writer === writer && note.field === field,
  );
};

/** What waits for the reader below an article. */
export function waitingBelow(state: StoreState, articleId: string): Typing | undefined {
  const [words] = waitingIn(state, articleId).map((note) => note.words);
  return words?.type === 'hotReply' ? undefined : words;
}

/** Hot comments come and go: an answer that was sent waits before any other, one begun for its own comment. */
export function waitingAnswer(state: StoreState, { comment_id }: AnsweredComment) {
  const answers = waitingIn(state, HOT).flatMap(({ words, sentAfter }) =>
    words.type === 'hotReply' ? [{ words, wasSent: sentAfter !== undefined }] : [],
  );
  const answer =
    answers.find(({ wasSent }) => wasSent) ??
    answers.find(({ words }) => words.comment.comment_id === comment_id);
  return answer?.words;
}

type Sending<A, W> = {
  /** The article whose thread will show it. */
  articleId(action: A): string;
  wordsOf(action: A): W;
  /** Words that the service refuses it gives back by `wordsBack`. */
  send(action: A, words: W): Steps;
};

/** Sends what a reader wrote, and keeps it for him until it was taken, also when he leaves or the app ends. */
export const sendWords = <A extends Action, W extends Words>({
  articleId,
  wordsOf,
  send,
}: Sending<A, W>) =>
  function* (action: A): Steps {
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
