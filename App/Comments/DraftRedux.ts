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
import type { CommentDraft } from './CommentBarState';
import { parseHotComment } from './hot/HotComment';
import type { HotCommentTarget } from './hot/HotCommentRedux';

/** A text that the user writes below an article or in reply to a hot comment. */
export type Draft = CommentDraft | HotReplyDraft;
type HotReplyDraft = { type: 'hotReply'; comment: HotCommentTarget; text?: string };

/** The user and the input that a draft belongs to. */
export type DraftMetadata = {
  owner: string;
  /** An article id, or `HOT_COMMENT_FIELD` for replies to hot comments. */
  fieldId: string;
  /** Whether the owner has signed out after writing the draft. */
  isSignedOut?: boolean;
};
export const HOT_COMMENT_FIELD = 'hot';

export type StoredDraft = DraftMetadata & {
  draft: Draft;
  /**
   * - `saved`: restored when the user opens the input again.
   * - `inField`: visible in the input.
   * - `sending`: waiting for the response.
   */
  status: 'saved' | 'inField' | 'sending';
  /**
   * Time of the newest comment when the user sent the draft, as Unix time in seconds. Only a later comment
   * can be the posted draft.
   */
  sentAfter?: number;
};

const INITIAL_STATE = {
  /** Newest first. */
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

const isKnownDraftType = (type: string): type is Draft['type'] => Object.hasOwn(draftParsers, type);
const parseType = fields({ type: text });

const parseStoredDraft = fields({
  owner: id,
  fieldId: id,
  draft(value): Draft {
    const { type } = parseType(value);
    if (!isKnownDraftType(type)) throw new ParseError('has an unknown type');
    return draftParsers[type](value);
  },
  status: (): StoredDraft['status'] => 'saved',
  sentAfter: undefinedIfEmpty(number),
});

/** In characters. The server's own limit is much lower, so the server would reject longer texts anyway. */
const MAX_TEXT_LENGTH = 10_000;
/** The maximum number of drafts on the device. */
const MAX_STORED_DRAFTS = 20;

const getDraftText = ({ draft }: StoredDraft) => draft.text ?? '';
/** Don't store empty drafts: the app would restore them instead of older drafts. */
const isStorableText = ({ length }: string) => length > 0 && length <= MAX_TEXT_LENGTH;

/** If there are too many drafts, keeps the newest one and those that the user has tried to send. */
const getDraftsToStore = ({ entries }: State): State => {
  const storableEntries = entries.filter(
    (entry) => !entry.isSignedOut && isStorableText(getDraftText(entry)),
  );
  const isPriority = ({ sentAfter }: StoredDraft, at: number) =>
    at === 0 || sentAfter !== undefined;
  const others = storableEntries.filter((entry, at) => !isPriority(entry, at));
  return {
    entries: [...storableEntries.filter(isPriority), ...others].slice(0, MAX_STORED_DRAFTS),
  };
};

const parseStoredDrafts = ({ entries }: State): State => ({
  entries: list(parseStoredDraft)(entries),
});

const hasSameUserAndField =
  ({ owner, fieldId }: DraftMetadata) =>
  (entry: StoredDraft) =>
    entry.owner === owner && entry.fieldId === fieldId;

/** Replies to different hot comments must not replace each other when the user switches between them. */
const areRepliesToDifferentComments = (first: Draft, second: Draft) =>
  first.type === 'hotReply' &&
  second.type === 'hotReply' &&
  first.comment.comment_id !== second.comment.comment_id;

/** Returns the id of the article whose thread the draft belongs to. */
export const getDraftArticleId = ({ fieldId, draft }: StoredDraft) =>
  draft.type === 'hotReply' ? draft.comment.articleId : fieldId;

/** Texts that the user has written and the server has not accepted yet. */
export const Drafts = defineSlice(
  {
    key: 'drafts',
    initial: INITIAL_STATE,
    stored: {
      secret: true,
      write: (state) => parseStoredDrafts(getDraftsToStore(state)),
      read: parseStoredDrafts,
    },
    resetOn: 'ssoLogout',
    // Keep the drafts in memory, in case their owner signs in again.
    afterLogout: ({ entries }) => ({
      entries: entries.map((entry) => ({ ...entry, isSignedOut: true })),
    }),
  },
  (on) => ({
    draftSent: on(
      (metadata: DraftMetadata, draft: Draft, sentAfter: number) => ({
        metadata,
        draft,
        sentAfter,
      }),
      ({ entries }, { metadata, draft, sentAfter }) => ({
        entries: [
          { ...metadata, draft, sentAfter, status: 'sending' },
          ...entries.filter(
            (entry) => entry.status !== 'inField' || !hasSameUserAndField(metadata)(entry),
          ),
        ],
      }),
    ),
    draftAccepted: on(
      (draft: Draft) => ({ draft }),
      ({ entries }, { draft }) => ({
        entries: entries.filter((entry) => entry.draft !== draft || entry.status !== 'sending'),
      }),
    ),
    /** Moves a draft into the input (`inField`) or saves it for later (`saved`). Deletes an empty draft. */
    draftReturned: on(
      (draft: Draft, status: 'saved' | 'inField') => ({ draft, status }),
      ({ entries }, { draft, status }) => ({
        entries: entries.flatMap((entry) => {
          if (entry.draft !== draft) return entry;
          return draft.text === '' ? [] : { ...entry, status };
        }),
      }),
    ),
    /** After a sign-in, the app stores this user's drafts on the device again, not only in memory. */
    draftOwnerSignedIn: on(
      (owner: string) => ({ owner }),
      ({ entries }, { owner }) => ({
        entries: entries.map((entry) =>
          entry.owner === owner ? { ...entry, isSignedOut: false } : entry,
        ),
      }),
    ),
    /**
     * Saves the text of an input. An empty text removes the previous draft.
     * Use the status `inField` if the text also stays in the input.
     */
    draftSaved: on(
      (metadata: DraftMetadata, draft: Draft, status: 'saved' | 'inField' = 'saved') => ({
        metadata,
        draft,
        status,
      }),
      (state, { metadata, draft, status }) => {
        const isReplaced = (entry: StoredDraft) =>
          hasSameUserAndField(metadata)(entry) &&
          entry.status === 'inField' &&
          !areRepliesToDifferentComments(entry.draft, draft);
        const before = state.entries.find(isReplaced);
        const isEmpty = !draft.text?.trim();
        if (isEmpty && !before) return state;
        const others = state.entries.filter((entry) => !isReplaced(entry));
        return {
          entries: isEmpty ? others : [{ ...before, ...metadata, draft, status }, ...others],
        };
      },
    ),
    /** Removes a draft that the server has posted: the thread contains its text. */
    draftFoundInThread: on(
      (articleId: string, owner: string, content: string) => ({ articleId, owner, content }),
      ({ entries }, { articleId, owner, content }) => ({
        entries: entries.filter(
          (entry) =>
            entry.status === 'sending' ||
            entry.owner !== owner ||
            getDraftArticleId(entry) !== articleId ||
            getDraftText(entry).trim() !== content.trim(),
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
