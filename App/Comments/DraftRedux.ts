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
import type { CommentDraft } from './ArticleDetailAction';
import { parseHotComment } from './hot/HotComment';
import type { HotCommentTarget } from './hot/HotCommentRedux';

/** What somebody writes: below an article, or in answer to a hot comment. */
export type Draft = CommentDraft | HotReplyDraft;
type HotReplyDraft = { type: 'hotReply'; comment: HotCommentTarget; text?: string };

/** A field below an article has the article's id; all hot comments are answered in one. */
export type DraftField = {
  owner: string;
  fieldId: string;
  /** He has signed out since. */
  isSignedOut?: boolean;
};
export const HOT_COMMENT_FIELD = 'hot';

export type StoredDraft = DraftField & {
  draft: Draft;
  /** What waits is given back when he writes in its field again. */
  status: 'saved' | 'inField' | 'sending';
  /** For what was sent: when the newest comment was written that stood in the thread then, in seconds. */
  sentAfter?: number;
};

const INITIAL_STATE = {
  /** What was written last stands first. */
  entries: [] as readonly StoredDraft[],
};
type State = typeof INITIAL_STATE;

const parseText = fields({ text: optional(text, '') });
const parseComment = fields({
  comment: fields({ articleId: id, id, username: optional(text, null) }),
});
const parseReason = fields({ reportCommentType: fields({ id, title: text }) });
const parseArticleId = fields({ articleId: id });
const parseHotReplyComment = fields({
  comment: (value): HotCommentTarget => ({ ...parseHotComment(value), ...parseArticleId(value) }),
});

const draftParsers: { readonly [Type in Draft['type']]: Parser<Draft> } = {
  comment: (value) => ({ type: 'comment', ...parseText(value) }),
  reply: (value) => ({ type: 'reply', ...parseText(value), ...parseComment(value) }),
  report: (value) => ({
    type: 'report',
    ...parseText(value),
    ...parseComment(value),
    ...parseReason(value),
  }),
  hotReply: (value) => ({ type: 'hotReply', ...parseText(value), ...parseHotReplyComment(value) }),
};

const isKnown = (type: string): type is Draft['type'] => Object.hasOwn(draftParsers, type);
const parseType = fields({ type: text });

const parseStoredDraft = fields({
  owner: id,
  fieldId: id,
  draft(value): Draft {
    const { type } = parseType(value);
    if (!isKnown(type)) throw new ParseError('is of an unknown kind');
    return draftParsers[type](value);
  },
  status: (): StoredDraft['status'] => 'saved',
  sentAfter: undefinedIfEmpty(number),
});

/** In letters; the service takes far fewer. */
const MAX_TEXT_LENGTH = 10_000;
/** So many texts are kept on the device. */
const MAX_STORED_DRAFTS = 20;

const getText = ({ draft }: StoredDraft) => draft.text ?? '';
/** A report may have been sent without a word: what is empty would only come before what waits. */
const isStorable = ({ length }: string) => length > 0 && length <= MAX_TEXT_LENGTH;

/**
 * The device holds nothing of who has signed out. Of too many, those that were only begun make room first, but never
 * the latest.
 */
const getDraftsToStore = ({ entries }: State): State => {
  const storableEntries = entries.filter(
    (entry) => !entry.isSignedOut && isStorable(getText(entry)),
  );
  const isPriority = ({ sentAfter }: StoredDraft, at: number) =>
    at === 0 || sentAfter !== undefined;
  const others = storableEntries.filter((entry, at) => !isPriority(entry, at));
  return {
    entries: [...storableEntries.filter(isPriority), ...others].slice(0, MAX_STORED_DRAFTS),
  };
};

const parseStored = ({ entries }: State): State => ({ entries: list(parseStoredDraft)(entries) });

const isInField =
  ({ owner, fieldId }: DraftField) =>
  (entry: StoredDraft) =>
    entry.owner === owner && entry.fieldId === fieldId;

/** Who turns from one hot comment to another has both answers in the field for a moment. */
const areRepliesToDifferentComments = (first: Draft, second: Draft) =>
  first.type === 'hotReply' &&
  second.type === 'hotReply' &&
  first.comment.comment_id !== second.comment.comment_id;

/** Below which article it stands, or will. */
export const getDraftArticleId = ({ fieldId, draft }: StoredDraft) =>
  draft.type === 'hotReply' ? draft.comment.articleId : fieldId;

/** What readers have written, and nobody has taken. */
export const Drafts = defineSlice(
  {
    key: 'drafts',
    initial: INITIAL_STATE,
    stored: {
      secret: true,
      write: (state) => parseStored(getDraftsToStore(state)),
      read: parseStored,
    },
    resetOn: 'ssoLogout',
    // They wait for him as long as the app runs.
    afterLogout: ({ entries }) => ({
      entries: entries.map((entry) => ({ ...entry, isSignedOut: true })),
    }),
  },
  (on) => ({
    draftSent: on(
      (field: DraftField, draft: Draft, sentAfter: number) => ({ field, draft, sentAfter }),
      ({ entries }, { field, draft, sentAfter }) => ({
        entries: [
          { ...field, draft, sentAfter, status: 'sending' },
          ...entries.filter((entry) => entry.status !== 'inField' || !isInField(field)(entry)),
        ],
      }),
    ),
    draftAccepted: on(
      (draft: Draft) => ({ draft }),
      ({ entries }, { draft }) => ({
        entries: entries.filter((entry) => entry.draft !== draft || entry.status !== 'sending'),
      }),
    ),
    /** With the reader again: in his field, or waiting for him. A report may have been sent without a word. */
    draftReturned: on(
      (draft: Draft, status: 'saved' | 'inField') => ({ draft, status }),
      ({ entries }, { draft, status }) => ({
        entries: entries.flatMap((entry) => {
          if (entry.draft !== draft) return entry;
          return draft.text === '' ? [] : { ...entry, status };
        }),
      }),
    ),
    /** He has signed in again: the device may hold what is his. */
    draftOwnerSignedIn: on(
      (owner: string) => ({ owner }),
      ({ entries }, { owner }) => ({
        entries: entries.map((entry) =>
          entry.owner === owner ? { ...entry, isSignedOut: false } : entry,
        ),
      }),
    ),
    /**
     * He turns away from a field in which these draft stand, or none. They stay in it when the whole app goes to rest,
     * where the phone may end it.
     */
    draftSaved: on(
      (field: DraftField, draft: Draft, status: 'saved' | 'inField' = 'saved') => ({
        field,
        draft,
        status,
      }),
      (state, { field, draft, status }) => {
        const isReplaced = (entry: StoredDraft) =>
          isInField(field)(entry) &&
          entry.status === 'inField' &&
          !areRepliesToDifferentComments(entry.draft, draft);
        const before = state.entries.find(isReplaced);
        const isEmpty = !draft.text?.trim();
        if (isEmpty && !before) return state;
        const others = state.entries.filter((entry) => !isReplaced(entry));
        return { entries: isEmpty ? others : [{ ...before, ...field, draft, status }, ...others] };
      },
    ),
    /** They stand in the thread after all. */
    draftFoundInThread: on(
      (articleId: string, owner: string, content: string) => ({ articleId, owner, content }),
      ({ entries }, { articleId, owner, content }) => ({
        entries: entries.filter(
          (entry) =>
            entry.status === 'sending' ||
            entry.owner !== owner ||
            getDraftArticleId(entry) !== articleId ||
            getText(entry).trim() !== content.trim(),
        ),
      }),
    ),
  }),
);

export const { Actions: DraftActions } = Drafts;

declare module '@/Store/state' {
  interface StoreState {
    drafts: State;
  }
}
