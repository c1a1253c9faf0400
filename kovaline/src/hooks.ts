import * as redux from 'react-redux';
import type { store, WidgetState } from './WidgetStore';

/** React Redux's hooks, knowing the state of the widgets. */
export const useSelector = redux.useSelector.withTypes<WidgetState>();
export const useDispatch = redux.useDispatch.withTypes<typeof store.dispatch>();
