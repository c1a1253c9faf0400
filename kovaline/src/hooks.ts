import * as redux from 'react-redux';
import type { store, WidgetState } from './WidgetStore';

/** React Redux hooks, typed for the widget store. */
export const useSelector = redux.useSelector.withTypes<WidgetState>();
export const useDispatch = redux.useDispatch.withTypes<typeof store.dispatch>();
