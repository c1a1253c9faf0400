import * as redux from 'react-redux';
import type { AppStore } from './createAppStore';
import type { StoreState } from './state';

/** React Redux's hooks, typed with this app's state. */
export const useSelector = redux.useSelector.withTypes<StoreState>();
export const useDispatch = redux.useDispatch.withTypes<AppStore['dispatch']>();
export const useStore = redux.useStore.withTypes<AppStore>();
