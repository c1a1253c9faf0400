import { useDispatch, useSelector } from '@/Store/hooks';
import { type Draft, DraftActions, emptyDraft, getDraftKey } from './DraftRedux';

/**
 * Returns the user's draft in this place and a function that replaces it. For `place`, see `getDraftKey`.
 *
 * The component re-renders with each key press, so use this hook only in bars, not in screens.
 */
export function useDraft(place: string) {
  const dispatch = useDispatch();
  const key = useSelector((state) => getDraftKey(state, place));
  const draft = useSelector(({ drafts }) => drafts.get(key, emptyDraft));
  const setDraft = (changed: Draft) => {
    dispatch(DraftActions.draftChanged(key, changed));
  };
  return [draft, setDraft] as const;
}
