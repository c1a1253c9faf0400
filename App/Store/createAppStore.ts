import {
  applyMiddleware,
  combineReducers,
  createStore,
  type Middleware,
  type Reducer,
} from 'redux';
import createSagaMiddleware, { type SagaMonitor } from 'redux-saga';
import { logError } from '@/Platform/log';
import type { Action } from './action';
import { allowDuplicates } from './duplicates';
import { type PersistConfig, RESTORE, type Restore, updateReducers } from './persistence';
import { rootSaga, type Saga } from './sagas';
import type { Slice } from './slice';
import type { StoreState } from './state';

type Parts = {
  slices: readonly Slice[];
  sagas: readonly Saga[];
  /** Middlewares that see an action before the workers do. */
  middlewares?: readonly Middleware[];
  /** What else must be done before the app can start. */
  prepare?: () => Promise<unknown>;
  persistConfig?: PersistConfig;
  /** Hears of every step that a worker takes. */
  monitor?: SagaMonitor;
};

/** The app's own slices. */
const appPersistConfig: PersistConfig = { prefix: 'slice:', reducerVersion: '20200' };

/** The store of the app, or of a package with a state of its own. Its workers listen before the stored state is back. */
export function createAppStore<State = StoreState>({
  slices,
  sagas,
  middlewares = [],
  prepare,
  persistConfig = appPersistConfig,
  monitor,
}: Parts) {
  const saga = createSagaMiddleware({
    sagaMonitor: monitor,
    onError: (error) => logError('a worker', error),
  });
  const store = createStore(rootReducer<State>(slices), applyMiddleware(...middlewares, saga));
  // A package makes its store while the rooms of the app still declare what is theirs.
  if (persistConfig === appPersistConfig) allowDuplicates();
  saga.run(rootSaga, sagas);
  void updateReducers(store, slices, persistConfig, prepare?.());
  return store;
}

export type AppStore = ReturnType<typeof createAppStore<StoreState>>;

function rootReducer<State>(slices: readonly Slice[]): Reducer<State, Action> {
  const reduce = combineReducers(nested(slices)) as unknown as Reducer<State, Action>;
  return (state, action) =>
    // Slices that were stored are replaced whole; the others keep what they have.
    reduce(
      action.type === RESTORE && state ? { ...state, ...(action as Restore).slices } : state,
      action,
    );
}

type Reducers = Record<string, Reducer<unknown, Action>>;

/** `ui.app` and `ui.articleDetail` stand together under `ui`. */
function nested(slices: readonly Slice[]): Reducers {
  const top: Reducers = {};
  const groups: Record<string, Reducers> = {};
  for (const { key, reducer } of slices) {
    const [group = '', name] = key.split('.');
    if (name === undefined) top[group] = reducer;
    else groups[group] = { ...groups[group], [name]: reducer };
  }
  for (const [group, reducers] of Object.entries(groups)) {
    top[group] = combineReducers(reducers) as Reducer<unknown, Action>;
  }
  return top;
}
