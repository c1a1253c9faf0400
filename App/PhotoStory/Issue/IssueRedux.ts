/*
 * Keeps issues by ID together with the error of their last request. The detail screen dispatches
 * the request, the saga answers with success or failure, and the screen reads the entry again.
 */
import { Map } from 'immutable';
import { defineSlice } from '@/Store/slice';
import type { IssueDetail } from './Issue';

/**
 * Both fields can be set at once. After a success and then a failed refetch, the entry holds the
 * old issue and the new error.
 */
type StoredIssue = {
  issue?: IssueDetail;
  /** Why the last request failed. */
  error: string | null;
};

const INITIAL_STATE = Map<string, StoredIssue>();

/** Merges changes into the stored issue. The user can still read the issue while the app refetches it. */
const updateIssue = (issues: typeof INITIAL_STATE, issueId: string, changes: StoredIssue) =>
  issues.set(issueId, { ...issues.get(issueId), ...changes });

export const IssueSlice = defineSlice(
  { key: 'issue', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    issueRequest: on(
      (issueId: string | number) => ({ issueId: String(issueId) }),
      (issues, { issueId }) => updateIssue(issues, issueId, { error: null }),
    ),
    issueSuccess: on(
      (issueId: string, issue: IssueDetail) => ({ issueId, issue }),
      (issues, { issueId, issue }) => updateIssue(issues, issueId, { issue, error: null }),
    ),
    issueFailure: on(
      (issueId: string, error: string) => ({ issueId, error }),
      (issues, { issueId, error }) => updateIssue(issues, issueId, { error }),
    ),
  }),
);

export const { Actions: IssueActions } = IssueSlice;

/**
 * Adds the slice to the type of the whole store. The property name has to match the slice's key.
 */
declare module '@/Store/state' {
  interface StoreState {
    issue: typeof INITIAL_STATE;
  }
}
