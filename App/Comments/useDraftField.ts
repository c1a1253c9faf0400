import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { onAppStateChange } from '@/Platform/appState';
import { useSelector, useStore } from '@/Store/hooks';
import { type ArticleDetailAction, type CommentDraft, isTyping } from './ArticleDetailAction';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { DraftActions } from './DraftRedux';
import { getDraftField, getDraftOwner, getSavedDraft, mergeText } from './drafts';

type FieldState = {
  text: string;
  /** The comment, reply or report that the text is for. Also set while the bar is idle. */
  purpose?: CommentDraft;
  /** The draft that the text was restored from. An unchanged text is saved as this draft again. */
  restoredDraft?: CommentDraft;
  owner: string;
  isSending: boolean;
};

const createEmptyField = (owner: string): FieldState => ({ text: '', owner, isSending: false });

/**
 * The text in the input of a comment bar. It depends on the state of the bar:
 *
 * 1. If the user starts something else, for example a reply, the text is reused for it. An unchanged text
 *    is saved for its original purpose again when the user leaves the input.
 * 2. An empty input restores the saved draft.
 * 3. A text that is being sent isn't saved until it is returned. The text of a report is also removed from
 *    the input when the user leaves it, because the next tap starts a comment.
 */
export function useDraftField(
  screenKey: string,
  articleId: string | undefined,
  action: ArticleDetailAction,
) {
  const { dispatch, getState } = useStore();
  const owner = useSelector(getDraftOwner);
  const [field, setField] = useState(() => createEmptyField(owner));

  const saveDraft = (
    { text, purpose, restoredDraft, owner, isSending }: FieldState,
    status?: 'inField',
  ) => {
    // Don't overwrite the draft of a covered screen with the same article.
    if (!articleId || !purpose || isSending || (!text && !restoredDraft)) return;
    const draft = restoredDraft?.text === text ? restoredDraft : { ...purpose, text };
    dispatch(DraftActions.draftSaved(getDraftField(getState(), owner, articleId), draft, status));
    return draft;
  };

  const startTyping = (current: FieldState, purpose: CommentDraft): FieldState => {
    const { text } = current;
    if (purpose.text !== undefined)
      return { ...current, text: mergeText(text, purpose.text), purpose, restoredDraft: purpose };
    const draft = text
      ? saveDraft(current)
      : articleId && getSavedDraft(getState(), articleId, purpose);
    if (!draft) return { ...current, purpose };
    dispatch(DraftActions.draftReturned(draft, 'inField'));
    if (!text) {
      const restoredAction = purpose.type === 'comment' ? draft : { ...purpose, text: draft.text };
      dispatch(ArticleDetailActions.setArticleDetailAction(screenKey, restoredAction));
    }
    return { ...current, purpose, restoredDraft: draft };
  };

  const syncWithAction = useEffectEvent(() => {
    const isSending = action.type.startsWith('pending');
    const hasOwnerChanged = field.owner !== owner;
    if (hasOwnerChanged) saveDraft(field);
    const isRestored = isTyping(action) && action.text !== undefined;
    const isSent = field.isSending && !isSending && !isRestored;
    let nextField = hasOwnerChanged || isSent ? createEmptyField(owner) : field;
    if (isTyping(action)) return setField({ ...startTyping(nextField, action), isSending });
    if (
      action.type === 'idle' &&
      nextField.purpose &&
      (!nextField.text || nextField.purpose.type === 'report')
    ) {
      saveDraft(nextField);
      nextField = createEmptyField(owner);
    }
    setField(nextField.isSending === isSending ? nextField : { ...nextField, isSending });
  });
  // A layout effect runs before the next key press is handled. On slow devices that key press would get the
  // old state.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs after each change of the action or the owner
  useLayoutEffect(() => syncWithAction(), [action, owner]);
  const saveOnUnmount = useEffectEvent(() => void saveDraft(field));
  useLayoutEffect(() => () => saveOnUnmount(), []);
  /**
   * The OS may kill the app in the background. Setting `restoredDraft` removes the saved draft if the user
   * then clears the input.
   */
  const saveInBackground = useEffectEvent(() => {
    const restoredDraft = saveDraft(field, 'inField');
    if (restoredDraft) setField((current) => ({ ...current, restoredDraft }));
  });
  useEffect(() => onAppStateChange((state) => state !== 'active' && saveInBackground()), []);

  const foundComment = useSelector(
    ({ comments }) => articleId && comments.articleComments.get(articleId)?.foundComment,
  );
  useLayoutEffect(() => {
    // Keep the text if the user has changed it.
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
