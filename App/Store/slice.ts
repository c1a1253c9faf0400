import { set } from 'immutable';
import type { Action, ActionCreator } from './action';
import { type LogoutKind, logoutActions } from './logoutActions';

/**
 * Declares a slice with its actions:
 *
 *   export const NetworkState = defineSlice(
 *     { key: 'networkState', initial: NetworkStateRecord(), resetOn: 'nothing' },
 *     (on, sets) => ({
 *       updateIsConnected: sets('isConnected'),
 *       updateConnectionType: on(
 *         (connectionType: string, effectiveType: string) => ({ connectionType, effectiveType }),
 *         (state, { connectionType, effectiveType }) => state.merge({ connectionType, effectiveType }),
 *       ),
 *     }),
 *   );
 *   export const { Actions: NetworkStateActions } = NetworkState;
 *
 * - `sets(field)`: the action creator takes the field's new value.
 * - `on(prepare, reduce)`: `prepare` turns the action creator's arguments into the action's fields. Without
 *   `reduce` the action doesn't change the state, but can start a saga.
 *
 * The action type is the name in upper snake case: `UPDATE_IS_CONNECTED`.
 */
export function defineSlice<State, Cases extends Record<string, Case<State>>>(
  options: SliceOptions<State>,
  declare: (on: On<State>, sets: Sets<State>) => Cases,
): SliceWithActions<State, Cases> {
  const { key, initial, stored, prefix = '', resetOn, afterLogout = () => initial } = options;
  const cases = declare(
    (prepare, reduce) => ({ prepare, reduce }),
    (field) => ({
      // The cast is needed because TypeScript types a computed key as `string`.
      prepare: (value) => ({ [field]: value }) as Pick<State, typeof field>,
      reduce: (state, action) => set<State, typeof field>(state, field, action[field]),
    }),
  );
  const reducers = new Map<string, Case<State>['reduce']>();
  const actions: Record<string, ActionCreator> = {};
  for (const [name, { prepare, reduce }] of Object.entries(cases)) {
    const type = prefix + toUpperSnakeCase(name);
    actions[name] = Object.assign((...args: never[]) => ({ ...prepare?.(...args), type }), {
      type,
    });
    reducers.set(type, reduce);
  }
  const logouts = resetOn === 'nothing' ? [] : logoutActions[resetOn];
  for (const { type } of logouts) reducers.set(type, afterLogout);
  return {
    key,
    initial,
    stored,
    // The cast is safe: the loop above has added an action creator for each case.
    Actions: actions as SliceWithActions<State, Cases>['Actions'],
    reducer: (state = initial, action) =>
      reducers.get(action.type)?.(state, action as never) ?? state,
  };
}

type SliceOptions<State> = {
  /** The slice's key in the state. Slices with a nested key, such as `ui.app`, can't be persisted yet. */
  key: string;
  initial: State;
  /** Prefix of the action types. */
  prefix?: string;
  /** If set, the slice is persisted on the device. */
  stored?: Stored<NoInfer<State>>;
  /**
   * The logout that resets the slice, for example `memberLogout`. `nothing`: the data belongs to no user. The reset also
   * runs at each app start without a signed-in user, so use `nothing` for the choices of guests.
   */
  resetOn: LogoutKind | 'nothing';
  /** Returns the new state when a logout resets the slice. Default: `initial`. */
  afterLogout?(state: NoInfer<State>): NoInfer<State>;
};

export type Stored<State> = {
  /** Encrypts the slice. Required for credentials. */
  secret?: boolean;
  /** Fields that are not persisted, for example the loading state of a request. */
  transient?: readonly string[];
  /** Transforms the state before it is written. */
  write?(state: State): State;
  /**
   * Converts or validates the restored state. Needed if a new version adds a nested field or changes its type, and for
   * unencrypted lists: skip their damaged entries.
   */
  read?(state: State): State;
};

type Case<State> = {
  prepare?(...args: never[]): object;
  reduce?(state: State, action: never): State;
};

type On<State> = <Args extends unknown[] = [], Fields extends object = object>(
  prepare?: (...args: Args) => Fields,
  reduce?: (state: State, action: Fields & Action) => State,
) => { prepare?: (...args: Args) => Fields; reduce?: (state: State, action: never) => State };

type Sets<State> = <Field extends keyof State & string>(
  field: Field,
) => {
  prepare: (value: State[Field]) => Pick<State, Field>;
  reduce: (state: State, action: Pick<State, Field>) => State;
};

type SliceWithActions<State, Cases> = Slice<State> & {
  Actions: {
    [Name in keyof Cases]: Cases[Name] extends { prepare?: (...args: infer Args) => infer Fields }
      ? ActionCreator<Args, Fields>
      : never;
  };
};

export interface Slice<State = unknown> {
  key: string;
  initial: State;
  stored?: Stored<State>;
  reducer(state: State | undefined, action: Action): State;
}

const toUpperSnakeCase = (name: string) =>
  name.replace(/[A-Z]/g, (letter) => `_${letter}`).toUpperCase();
