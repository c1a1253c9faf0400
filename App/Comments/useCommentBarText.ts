import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { onAppStateChange } from '@/Platform/appState';
import { useSelector, useStore } from '@/Store/hooks';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { type CommentBarState, type CommentDraft, isTyping } from './CommentBarState';
import { DraftActions } from './DraftRedux';
import { appendRestoredText, createDraftMetadata, getDraftOwnerId, getSavedDraft } from './drafts';

type FieldState = {
  text: string;
  /** The comment, reply or report that the text is for. Also set while the bar is idle. */
  purpose?: CommentDraft;
  /** If the user doesn't change the restored text, the app saves this draft again and ignores `purpose`. */
  restoredDraft?: CommentDraft;
  owner: string;
  isSending: boolean;
};

const createEmptyFieldState = (userId: string): FieldState => ({
  text: '',
  owner: userId,
  isSending: false,
});

/**
 * Returns the text in the input of a comment bar, and saves the text as a draft.
 *
 * 1. If the user taps a reply button while writing a comment, the text becomes a reply. If the user then
 *    leaves the input without changing the text, it is saved as a comment again.
 * 2. If the input is empty, the app restores the saved draft.
 * 3. A text that is being sent isn't saved. If the server rejects the text, it returns to the input.
 * 4. The text of a report disappears when the user leaves the input. The next tap starts a comment.
 */
export function useCommentBarText(
  screenKey: string,
  articleId: string | undefined,
  barState: CommentBarState,
) {
  const { dispatch, getState } = useStore();
  const owner = useSelector(getDraftOwnerId);
  const [field, setField] = useState(() => createEmptyFieldState(owner));

  const saveDraft = (
    { text, purpose, restoredDraft, owner, isSending }: FieldState,
    status?: 'inField',
  ) => {
    // Don't save an unused input. Its empty text would remove the draft that a covered screen has saved for the
    // same article.
    if (!articleId || !purpose || isSending || (!text && !restoredDraft)) return;
    const draft = restoredDraft?.text === text ? restoredDraft : { ...purpose, text };
    dispatch(
      DraftActions.draftSaved(createDraftMetadata(getState(), owner, articleId), draft, status),
    );
    return draft;
  };

  const startTyping = (current: FieldState, purpose: CommentDraft): FieldState => {
    const { text } = current;
    if (purpose.text !== undefined)
      return {
        ...current,
        text: appendRestoredText(text, purpose.text),
        purpose,
        restoredDraft: purpose,
      };
    const draft = text
      ? saveDraft(current)
      : articleId && getSavedDraft(getState(), articleId, purpose);
    if (!draft) return { ...current, purpose };
    dispatch(DraftActions.draftReturned(draft, 'inField'));
    if (!text) {
      const restoredState = purpose.type === 'comment' ? draft : { ...purpose, text: draft.text };
      dispatch(ArticleDetailActions.setArticleDetailAction(screenKey, restoredState));
    }
    return { ...current, purpose, restoredDraft: draft };
  };

  const syncWithBarState = useEffectEvent(() => {
    const isSending = barState.type.startsWith('pending');
    const hasOwnerChanged = field.owner !== owner;
    if (hasOwnerChanged) saveDraft(field);
    const isRestored = isTyping(barState) && barState.text !== undefined;
    const isSent = field.isSending && !isSending && !isRestored;
    let nextField = hasOwnerChanged || isSent ? createEmptyFieldState(owner) : field;
    if (isTyping(barState)) return setField({ ...startTyping(nextField, barState), isSending });
    if (
      barState.type === 'idle' &&
      nextField.purpose &&
      (!nextField.text || nextField.purpose.type === 'report')
    ) {
      saveDraft(nextField);
      nextField = createEmptyFieldState(owner);
    }
    setField(nextField.isSending === isSending ? nextField : { ...nextField, isSending });
  });
  // Use a layout effect, because it runs before the next key press is handled. Otherwise that key press would
  // get the old state on slow devices.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs after each change of the bar state or the owner
  useLayoutEffect(() => syncWithBarState(), [barState, owner]);
  const saveOnUnmount = useEffectEvent(() => void saveDraft(field));
  useLayoutEffect(() => () => saveOnUnmount(), []);
  /** Saves the text when the app moves to the background, because the OS may kill the app there. */
  const saveInBackground = useEffectEvent(() => {
    const restoredDraft = saveDraft(field, 'inField');
    // Without `restoredDraft`, `saveDraft` would keep this draft if the user clears the input later.
    if (restoredDraft) setField((current) => ({ ...current, restoredDraft }));
  });
  useEffect(() => onAppStateChange((state) => state !== 'active' && saveInBackground()), []);

  const foundComment = useSelector(
    ({ comments }) => articleId && comments.articleComments.get(articleId)?.foundComment,
  );
  useLayoutEffect(() => {
    // Remove the posted text from the input, unless the user has changed it.
    if (foundComment)
      setField((current) =>
        current.text === foundComment.content ? { ...current, text: '' } : current,
      );
  }, [foundComment]);

  return {
    text: field.text,
    purpose: field.purpose,
    onChangeText: (text: string) => setField((current) => ({ ...current, text })),
  };
}
