import { weakMapMemoize } from 'reselect';
import { type ListEntry, ListItemType } from '@/News';
import type { StoreState } from '@/Store/state';
import { getList } from './CommonListRedux';
import type { ListParams } from './listKinds';

/** Returns an empty list if it was never requested. */
export const getListFromState = ({ commonList }: StoreState, params: ListParams) =>
  getList(commonList, params);

const filterArticles = weakMapMemoize((entries: readonly ListEntry[]) =>
  entries.flatMap((entry) => (entry.type === ListItemType.ARTICLE ? [entry.data] : [])),
);

/** The articles that the user can swipe through after opening one from this list. */
export const getArticlesFromState = (state: StoreState, params: ListParams) =>
  filterArticles(getListFromState(state, params).listItemInfos);
