import { Map } from 'immutable';
import type { RouteParams } from '@/Navigation/RouteParams';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { StoreState } from '@/Store/state';

/** What a reader writes to the help desk. */
export type Words = { message: string; contact: string; name: string };

export type Submission = RouteParams['Feedback'] &
  Words & {
    zendeskRequestType: 'app' | 'member' | 'wallet' | 'article' | 'other';
    writer: string;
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
  /** By who wrote them, until they are sent or he closes the form himself. When a link closes it they wait for him. */
  words: Map<string, Words>(),
})();

type State = typeof INITIAL_STATE;

const GUEST = '';

/** What the reader finds in the form. A guest may sign in before he sends his. */
export const wordsFor = (reader: string, { words }: State) =>
  words.get(reader) ?? words.get(GUEST) ?? noWords;

/** Takes away what he found there, and nobody else's. */
const withoutWords = (reader: string, state: State) =>
  state.update('words', (words) => words.delete(words.has(reader) ? reader : GUEST));

export const Zendesk = defineSlice(
  { key: 'zendesk', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    writeToZendesk: on(
      (writer: string, changes: Partial<Words>) => ({ writer, changes }),
      (state, { writer, changes }) =>
        withoutWords(writer, state).update('words', (words) =>
          words.set(writer, { ...wordsFor(writer, state), ...changes }),
        ),
    ),
    /** What is on its way may still come back. */
    giveUpWords: on(
      (writer: string) => ({ writer }),
      (state, { writer }) => (state.isUploading ? state : withoutWords(writer, state)),
    ),
    submitToZendesk: on(
      (submission: Submission) => ({ submission }),
      (state) => state.set('isUploading', true),
    ),
    submitToZendeskSuccess: on(
      (writer: string) => ({ writer }),
      (state, { writer }) => withoutWords(writer, state).merge({ isUploading: false, error: null }),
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
