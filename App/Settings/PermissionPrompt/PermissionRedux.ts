/*
 * Stores when each feature last prompted for each permission, which `PermissionPrompt` reads to
 * decide whether a request is due.
 */
import type { Permission } from '@/Platform/Permissions/permissions';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

type Records = Readonly<Partial<Record<Permission, Readonly<Record<string, number>>>>>;

const INITIAL_STATE = defineRecord('PermissionStateRecord', {
  /** The time of the last prompt, by permission and feature. */
  latestRequestRecords: {} as Records,
})();

/**
 * The time is taken when the action is created, which keeps the reducer pure. Other entries are
 * preserved: `{ photo: { Avatar: 0 } }` updated for `Album` at 5 becomes `{ photo: { Avatar: 0,
 * Album: 5 } }`.
 */
export const Permissions = defineSlice(
  { key: 'permission', initial: INITIAL_STATE, stored: {}, resetOn: 'nothing' },
  (on) => ({
    updateRequestRecord: on(
      (permission: Permission, requester: string) => ({ permission, requester, time: Date.now() }),
      (state, { permission, requester, time }) =>
        state.update('latestRequestRecords', (records) => ({
          ...records,
          [permission]: { ...records[permission], [requester]: time },
        })),
    ),
  }),
);

export const { Actions: PermissionActions } = Permissions;

declare module '@/Store/state' {
  interface StoreState {
    permission: typeof INITIAL_STATE;
  }
}
