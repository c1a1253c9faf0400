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
import { allowDuplicateDeclarations } from './duplicates';
import { type PersistConfig, RESTORE, type Restore, updateReducers } from './persistence';
import { rootSaga, type Saga } from './sagas';
import type { Slice } from './slice';
import type { StoreState } from './state';

type Options = {
  slices: readonly Slice[];
  sagas: readonly Saga[];
  /** These middlewares run before the saga middleware. */
  middlewares?: readonly Middleware[];
  /** Runs while the stored slices are restored. `startup` is dispatched after `prepare` and the restore. */
  prepare?: () => Promise<unknown>;
  persistConfig?: PersistConfig;
  /** Receives every effect that a saga yields. */
  monitor?: SagaMonitor;
};

const appPersistConfig: PersistConfig = { prefix: 'slice:', reducerVersion: '20200' };

/** Creates a store and starts its sagas. Then restores the stored slices. */
export function createAppStore<State = StoreState>({
  slices,
  sagas,
  middlewares = [],
  prepare,
  persistConfig = appPersistConfig,
  monitor,
}: Options) {
  const sagaMiddleware = createSagaMiddleware({
    sagaMonitor: monitor,
    onError: (error) => logError('saga', error),
  });
  const store = createStore(
    createRootReducer<State>(slices),
    applyMiddleware(...middlewares, sagaMiddleware),
  );
  // Fast Refresh runs a module again after a code change, so allow duplicate declarations from now on.
  if (persistConfig === appPersistConfig) allowDuplicateDeclarations();
  sagaMiddleware.run(rootSaga, sagas);
  void updateReducers(store, slices, persistConfig, prepare?.());
  return store;
}

export type AppStore = ReturnType<typeof createAppStore<StoreState>>;

function createRootReducer<State>(slices: readonly Slice[]): Reducer<State, Action> {
  const reduce = combineReducers(combineSliceReducers(slices)) as unknown as Reducer<State, Action>;
  return (state, action) =>
    // `RESTORE` replaces the state of the slices that were stored. All other slices keep their state.
    reduce(
      action.type === RESTORE && state ? { ...state, ...(action as Restore).slices } : state,
      action,
    );
}

type Reducers = Record<string, Reducer<unknown, Action>>;

/** Combines slices such as `ui.app` and `ui.articleDetail` under `ui`. */
function combineSliceReducers(slices: readonly Slice[]): Reducers {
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
