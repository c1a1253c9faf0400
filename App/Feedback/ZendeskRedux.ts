import type { RouteParams } from '@/Navigation/RouteParams';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { StoreState } from '@/Store/state';

/** What a reader writes to the help desk. */
export type Words = { message: string; contact: string; name: string };

export type Submission = RouteParams['Feedback'] &
  Words & {
    zendeskRequestType: 'app' | 'member' | 'wallet' | 'article' | 'other';
    /** The key of the screen on which he wrote it. */
    formKey: string;
    /** He has closed the thanks. */
    onCloseSuccessSubmission: () => void;
  };

const noWords: Words = { message: '', contact: '', name: '' };

const INITIAL_STATE = defineRecord('ZendeskStateRecord', {
  isUploading: false,
  /** What the help desk said when it refused the last request. */
  error: null as unknown,
  /** Until they are sent or he closes the form himself. When a link closes it they wait for him. */
  words: noWords,
  /** Whose they are. A guest may sign in before he sends his. */
  writer: '',
})();

type State = typeof INITIAL_STATE;

/** What the reader finds in the form. */
export const wordsFor = (reader: string, { writer, words }: State) =>
  writer === '' || writer === reader ? words : noWords;

export const Zendesk = defineSlice(
  { key: 'zendesk', initial: INITIAL_STATE, clearedBy: 'nothing' },
  (on) => ({
    writeToZendesk: on(
      (writer: string, changes: Partial<Words>) => ({ writer, changes }),
      (state, { writer, changes }) =>
        state.merge({ writer, words: { ...wordsFor(writer, state), ...changes } }),
    ),
    /** What is on its way may still come back. */
    giveUpWords: on(undefined, (state) =>
      state.isUploading ? state : state.set('words', noWords),
    ),
    submitToZendesk: on(
      (submission: Submission) => ({ submission }),
      (state) => state.set('isUploading', true),
    ),
    submitToZendeskSuccess: on(undefined, (state) =>
      state.merge({ isUploading: false, error: null, words: noWords }),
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
