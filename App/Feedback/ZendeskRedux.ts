import type { RouteParams } from '@/Navigation/RouteParams';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { StoreState } from '@/Store/state';

/** What a reader wrote to the help desk. */
export type Submission = RouteParams['Feedback'] & {
  zendeskRequestType: 'app' | 'member' | 'wallet' | 'article' | 'other';
  name: string;
  contact: string;
  message: string;
  /** The key of the screen on which he wrote it. */
  formKey: string;
  /** He has closed the thanks. */
  onCloseSuccessSubmission: () => void;
};

const INITIAL_STATE = defineRecord('ZendeskStateRecord', {
  isUploading: false,
  /** What the help desk said when it refused the last request. */
  error: null as unknown,
})();

export const Zendesk = defineSlice(
  { key: 'zendesk', initial: INITIAL_STATE, clearedBy: 'nothing' },
  (on) => ({
    submitToZendesk: on(
      (submission: Submission) => ({ submission }),
      (state) => state.set('isUploading', true),
    ),
    submitToZendeskSuccess: on(undefined, (state) =>
      state.merge({ isUploading: false, error: null }),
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
    zendesk: typeof INITIAL_STATE;
  }
}
