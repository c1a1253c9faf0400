import { set } from 'immutable';
import type { Action, ActionCreator } from './action';
import { type LogoutKind, logoutActions } from './logoutActions';

/**
 * A slice is one typed declaration:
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
 * `sets` names the field that takes the creator's argument; the action has it under the same name. For
 * anything else there is `on`: its first function takes the creator's arguments and gives the action's
 * fields, the second gives the new state; without it the action only starts a worker. The action's type is
 * the creator's name in upper snake case.
 */
export function defineSlice<State, Cases extends Record<string, Case<State>>>(
  options: SliceOptions<State>,
  declare: (on: On<State>, sets: Sets<State>) => Cases,
): SliceWithActions<State, Cases> {
  const { key, initial, stored, prefix = '', resetOn, afterLogout = () => initial } = options;
  const cases = declare(
    (fields, reduce) => ({ fields, reduce }),
    (field) => ({
      // To the compiler a computed name is any name.
      fields: (value) => ({ [field]: value }) as Pick<State, typeof field>,
      reduce: (state, action) => set<State, typeof field>(state, field, action[field]),
    }),
  );
  const reducers = new Map<string, Case<State>['reduce']>();
  const actions: Record<string, ActionCreator> = {};
  for (const [name, { fields, reduce }] of Object.entries(cases)) {
    const type = prefix + upperSnakeCase(name);
    actions[name] = Object.assign((...args: never[]) => ({ ...fields?.(...args), type }), { type });
    reducers.set(type, reduce);
  }
  const endings = resetOn === 'nothing' ? [] : logoutActions[resetOn];
  for (const { type } of endings) reducers.set(type, afterLogout);
  return {
    key,
    initial,
    stored,
    // The loop above gave each name its creator.
    Actions: actions as SliceWithActions<State, Cases>['Actions'],
    reducer: (state = initial, action) =>
      reducers.get(action.type)?.(state, action as never) ?? state,
  };
}

type SliceOptions<State> = {
  /** Its place in the state; `ui.app` stands one level down, where `stored` does not reach yet. */
  key: string;
  initial: State;
  /** Put before every action type. */
  prefix?: string;
  /** Given when the slice is kept on the device between runs. */
  stored?: Stored<NoInfer<State>>;
  /** Which end of a sign-in empties it, since it holds what belongs to the reader; nobody else has to. */
  resetOn: LogoutKind | 'nothing';
  /** What that leaves, where not all of it is the reader's. */
  afterLogout?(state: NoInfer<State>): NoInfer<State>;
};

export type Stored<State> = {
  /** Holds credentials: written encrypted. */
  secret?: boolean;
  /** Fields that only make sense while a request runs: they come back with their initial value. */
  transient?: readonly string[];
  /**
   * Fields that say that the rest is what a server sent last. When not all of it comes back as it was
   * written, they start afresh, and the server is asked anew.
   */
  resetIfCorrupt?: readonly string[];
  /** What is written in place of the state. */
  write?(state: State): State;
  /** The last word on what was read back. */
  read?(state: State): State;
};

type Case<State> = {
  // Methods, so that cases with fields of their own fit in one table.
  fields?(...args: never[]): object;
  reduce?(state: State, action: never): State;
};

type On<State> = <Args extends unknown[] = [], Fields extends object = object>(
  fields?: (...args: Args) => Fields,
  reduce?: (state: State, action: Fields & Action) => State,
) => { fields?: (...args: Args) => Fields; reduce?: (state: State, action: never) => State };

type Sets<State> = <Field extends keyof State & string>(
  field: Field,
) => {
  fields: (value: State[Field]) => Pick<State, Field>;
  reduce: (state: State, action: Pick<State, Field>) => State;
};

type SliceWithActions<State, Cases> = Slice<State> & {
  Actions: {
    [Name in keyof Cases]: Cases[Name] extends { fields?: (...args: infer Args) => infer Fields }
      ? ActionCreator<Args, Fields>
      : never;
  };
};

/** What the store needs to know of a slice. */
export interface Slice<State = unknown> {
  key: string;
  initial: State;
  stored?: Stored<State>;
  reducer(state: State | undefined, action: Action): State;
}

const upperSnakeCase = (name: string) =>
  name.replace(/[A-Z]/g, (letter) => `_${letter}`).toUpperCase();
