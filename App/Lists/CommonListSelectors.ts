import { weakMapMemoize } from 'reselect';
import { type ListEntry, ListItemType } from '@/News';
import type { StoreState } from '@/Store/state';
import { getList } from './CommonListRedux';
import type { ListParams } from './listKinds';

/** Returns the state of a list. If the list was never requested, its state is empty. */
export const getListFromState = ({ commonList }: StoreState, params: ListParams) =>
  getList(commonList, params);

const filterArticles = weakMapMemoize((entries: readonly ListEntry[]) =>
  entries.flatMap((entry) => (entry.type === ListItemType.ARTICLE ? [entry.data] : [])),
);

/** Returns the articles of a list. The article screen lets the user swipe between them. */
export const getArticlesFromState = (state: StoreState, params: ListParams) =>
  filterArticles(getListFromState(state, params).listItemInfos);
