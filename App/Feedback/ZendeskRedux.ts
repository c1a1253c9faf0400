import { Map } from 'immutable';
import type { RouteParams } from '@/Navigation/RouteParams';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { StoreState } from '@/Store/state';

export type FeedbackDraft = { message: string; contact: string; name: string };

export type Submission = RouteParams['Feedback'] &
  FeedbackDraft & {
    zendeskRequestType: 'app' | 'member' | 'wallet' | 'article' | 'other';
    /** The key of the draft: the account ID, or `GUEST`. */
    author: string;
    /** The route key of the feedback screen. */
    screenKey: string;
    /** Called when the user has closed the success message. */
    onCloseSuccessSubmission: () => void;
  };

const EMPTY_DRAFT: FeedbackDraft = { message: '', contact: '', name: '' };

const INITIAL_STATE = defineRecord('ZendeskStateRecord', {
  isUploading: false,
  /** The error in the server's response if the last feedback could not be sent. */
  error: null as unknown,
  /** Unsent drafts, by author. Kept if a deep link opens another screen, but deleted if the user closes the form. */
  drafts: Map<string, FeedbackDraft>(),
})();

type State = typeof INITIAL_STATE;

const GUEST = '';

/** Returns the author's draft, or the guest's draft if the user has typed the text before signing in. */
export const getDraft = (author: string, { drafts }: State) =>
  drafts.get(author) ?? drafts.get(GUEST) ?? EMPTY_DRAFT;

/** Removes the draft that `getDraft` returns: the author's draft, or the guest's draft if the author has none. */
const removeDraft = (author: string, state: State) =>
  state.update('drafts', (drafts) => drafts.delete(drafts.has(author) ? author : GUEST));

export const Zendesk = defineSlice(
  { key: 'zendesk', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    updateDraft: on(
      (author: string, changes: Partial<FeedbackDraft>) => ({ author, changes }),
      (state, { author, changes }) =>
        removeDraft(author, state).update('drafts', (drafts) =>
          drafts.set(author, { ...getDraft(author, state), ...changes }),
        ),
    ),
    /** Deletes the draft, but not while it is being sent, because sending can fail. */
    discardDraft: on(
      (author: string) => ({ author }),
      (state, { author }) => (state.isUploading ? state : removeDraft(author, state)),
    ),
    submitToZendesk: on(
      (submission: Submission) => ({ submission }),
      (state) => state.set('isUploading', true),
    ),
    submitToZendeskSuccess: on(
      (author: string) => ({ author }),
      (state, { author }) => removeDraft(author, state).merge({ isUploading: false, error: null }),
    ),
    submitToZendeskFailure: on(
      (error: unknown) => ({ error }),
      (state, { error }) => state.merge({ isUploading: false, error }),
    ),
  }),
);

export const { Actions: ZendeskActions } = Zendesk;

export const isUploading = ({ zendesk, tokens }: StoreState) =>
  zendesk.isUploading || tokens.isFetching;

declare module '@/Store/state' {
  interface StoreState {
    zendesk: State;
  }
}
