import { weakMapMemoize } from 'reselect';
import { type ListEntry, ListItemType } from '@/News';
import type { StoreState } from '@/Store/state';
import { getList } from './CommonListRedux';
import type { ListParams } from './listKinds';

/** The list as the store holds it; an empty one when nobody has asked for it yet. */
export const getListFromState = ({ commonList }: StoreState, params: ListParams) =>
  getList(commonList, params);

const articlesAmong = weakMapMemoize((entries: readonly ListEntry[]) =>
  entries.flatMap((entry) => (entry.type === ListItemType.ARTICLE ? [entry.data] : [])),
);

/** What the article page turns through when it was opened from this list. */
export const getArticlesFromState = (state: StoreState, params: ListParams) =>
  articlesAmong(getListFromState(state, params).listItemInfos);
