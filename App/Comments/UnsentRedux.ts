import {
  fields,
  id,
  list,
  number,
  optional,
  ParseError,
  type Parser,
  text,
  undefinedIfEmpty,
} from '@/Backend/parsers';
import { defineSlice } from '@/Store/slice';
import type { Typing } from './ArticleDetailAction';
import { parseHotComment } from './hot/HotComment';
import type { AnsweredComment } from './hot/HotCommentRedux';

/** What somebody writes: below an article, or in answer to a hot comment. */
export type Words = Typing | HotReply;
type HotReply = { type: 'hotReply'; comment: AnsweredComment; text?: string };

/** A field below an article has the article's id; all hot comments are answered in one. */
export type Field = {
  writer: string;
  field: string;
  /** He has signed out since. */
  hasLeft?: boolean;
};
export const HOT = 'hot';

export type Note = Field & {
  words: Words;
  /** What waits is given back when he writes in its field again. */
  is: 'waiting' | 'inField' | 'onItsWay';
  /** For what was sent: when the newest comment was written that stood in the thread then, in seconds. */
  sentAfter?: number;
};

const INITIAL_STATE = {
  /** What was written last stands first. */
  notes: [] as readonly Note[],
};
type State = typeof INITIAL_STATE;

const parseText = fields({ text: optional(text, '') });
const parseComment = fields({
  comment: fields({ articleId: id, id, username: optional(text, null) }),
});
const parseReason = fields({ reportCommentType: fields({ id, title: text }) });
const parseArticleId = fields({ articleId: id });
const parseHot = fields({
  comment: (value): AnsweredComment => ({ ...parseHotComment(value), ...parseArticleId(value) }),
});

const kinds: { readonly [Type in Words['type']]: Parser<Words> } = {
  comment: (value) => ({ type: 'comment', ...parseText(value) }),
  reply: (value) => ({ type: 'reply', ...parseText(value), ...parseComment(value) }),
  report: (value) => ({
    type: 'report',
    ...parseText(value),
    ...parseComment(value),
    ...parseReason(value),
  }),
  hotReply: (value) => ({ type: 'hotReply', ...parseText(value), ...parseHot(value) }),
};

const isKnown = (type: string): type is Words['type'] => Object.hasOwn(kinds, type);
const parseType = fields({ type: text });

const parseNote = fields({
  writer: id,
  field: id,
  words(value): Words {
    const { type } = parseType(value);
    if (!isKnown(type)) throw new ParseError('is of an unknown kind');
    return kinds[type](value);
  },
  is: (): Note['is'] => 'waiting',
  sentAfter: undefinedIfEmpty(number),
});

/** In letters; the service takes far fewer. */
const LONGEST = 10_000;
/** So many texts are kept on the device. */
const KEPT_NOTES = 20;

const textOf = ({ words }: Note) => words.text ?? '';
/** A report may have been sent without a word: what is empty would only come before what waits. */
const isToKeep = ({ length }: string) => length > 0 && length <= LONGEST;

/**
 * The device holds nothing of who has signed out. Of too many, those that were only begun make room first, but never
 * the latest.
 */
const kept = ({ notes }: State): State => {
  const his = notes.filter((note) => !note.hasLeft && isToKeep(textOf(note)));
  const staysFirst = ({ sentAfter }: Note, at: number) => at === 0 || sentAfter !== undefined;
  const others = his.filter((note, at) => !staysFirst(note, at));
  return { notes: [...his.filter(staysFirst), ...others].slice(0, KEPT_NOTES) };
};

const parseStored = ({ notes }: State): State => ({ notes: list(parseNote)(notes) });

const isOf =
  ({ writer, field }: Field) =>
  (note: Note) =>
    note.writer === writer && note.field === field;

/** Who turns from one hot comment to another has both answers in the field for a moment. */
const isAnotherAnswer = (one: Words, other: Words) =>
  one.type === 'hotReply' &&
  other.type === 'hotReply' &&
  one.comment.comment_id !== other.comment.comment_id;

/** Below which article it stands, or will. */
export const articleIdOf = ({ field, words }: Note) =>
  words.type === 'hotReply' ? words.comment.articleId : field;

/** What readers have written, and nobody has taken. */
export const Unsent = defineSlice(
  {
    key: 'unsentWords',
    initial: INITIAL_STATE,
    stored: { secret: true, write: (state) => parseStored(kept(state)), read: parseStored },
    resetOn: 'ssoLogout',
    // They wait for him as long as the app runs.
    afterLogout: ({ notes }) => ({ notes: notes.map((note) => ({ ...note, hasLeft: true })) }),
  },
  (on) => ({
    wordsSent: on(
      (field: Field, words: Words, sentAfter: number) => ({ field, words, sentAfter }),
      ({ notes }, { field, words, sentAfter }) => ({
        notes: [
          { ...field, words, sentAfter, is: 'onItsWay' },
          ...notes.filter((note) => note.is !== 'inField' || !isOf(field)(note)),
        ],
      }),
    ),
    wordsTaken: on(
      (words: Words) => ({ words }),
      ({ notes }, { words }) => ({
        notes: notes.filter((note) => note.words !== words || note.is !== 'onItsWay'),
      }),
    ),
    /** With the reader again: in his field, or waiting for him. A report may have been sent without a word. */
    wordsBack: on(
      (words: Words, is: 'waiting' | 'inField') => ({ words, is }),
      ({ notes }, { words, is }) => ({
        notes: notes.flatMap((note) => {
          if (note.words !== words) return note;
          return words.text === '' ? [] : { ...note, is };
        }),
      }),
    ),
    /** He has signed in again: the device may hold what is his. */
    writerReturned: on(
      (writer: string) => ({ writer }),
      ({ notes }, { writer }) => ({
        notes: notes.map((note) => (note.writer === writer ? { ...note, hasLeft: false } : note)),
      }),
    ),
    /**
     * He turns away from a field in which these words stand, or none. They stay in it when the whole app goes to rest,
     * where the phone may end it.
     */
    wordsLeft: on(
      (field: Field, words: Words, is: 'waiting' | 'inField' = 'waiting') => ({ field, words, is }),
      (state, { field, words, is }) => {
        const stoodThere = (note: Note) =>
          isOf(field)(note) && note.is === 'inField' && !isAnotherAnswer(note.words, words);
        const before = state.notes.find(stoodThere);
        const isEmpty = !words.text?.trim();
        if (isEmpty && !before) return state;
        const others = state.notes.filter((note) => !stoodThere(note));
        return { notes: isEmpty ? others : [{ ...before, ...field, words, is }, ...others] };
      },
    ),
    /** They stand in the thread after all. */
    wordsArrived: on(
      (articleId: string, writer: string, content: string) => ({ articleId, writer, content }),
      ({ notes }, { articleId, writer, content }) => ({
        notes: notes.filter(
          (note) =>
            note.is === 'onItsWay' ||
            note.writer !== writer ||
            articleIdOf(note) !== articleId ||
            textOf(note).trim() !== content.trim(),
        ),
      }),
    ),
  }),
);

export const { Actions: UnsentActions } = Unsent;

declare module '@/Store/state' {
  interface StoreState {
    unsentWords: State;
  }
}
