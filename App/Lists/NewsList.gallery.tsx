/*
 * Shows the real `NewsList` with generated entries, which are put into the store under the issue
 * list's type.
 */
import { useLayoutEffect } from 'react';
import { ListType } from '@/News';
import { createSampleEntries } from '@/News/sampleEntries';
import { useDispatch } from '@/Store/hooks';
import { CommonListActions } from './CommonListRedux';
import { NewsList } from './NewsList';

/** A list of 500 entries for performance measurements. It sends no requests. */
export function SampleList() {
  const dispatch = useDispatch();
  // A layout effect runs before the screen is painted, so the entries are in the store by then.
  useLayoutEffect(() => {
    const params = { listType: ListType.ISSUE };
    dispatch(CommonListActions.categoryListSuccess(params, createSampleEntries(500), null, null));
  }, [dispatch]);
  return <NewsList listType={ListType.ISSUE} isActive={false} />;
}
