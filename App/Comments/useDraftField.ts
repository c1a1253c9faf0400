import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { onAppStateChange } from '@/Platform/appState';
import { useSelector, useStore } from '@/Store/hooks';
import { type ArticleDetailAction, type CommentDraft, isTyping } from './ArticleDetailAction';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { DraftActions } from './DraftRedux';
import { getDraftField, getDraftOwner, getSavedDraft, mergeText } from './drafts';

type FieldState = {
  text: string;
  /** What the text is for, also while nobody writes. */
  purpose?: CommentDraft;
  /** What it was when it came in. Unchanged, it is still that. */
  restoredDraft?: CommentDraft;
  owner: string;
  isSending: boolean;
};

const createEmptyField = (owner: string): FieldState => ({ text: '', owner, isSending: false });

/**
 * The draft in the field of a comment bar. They follow what the bar is doing:
 *
 * 1. They are what he wrote them for. When he begins something else they go along; unchanged, they are again what
 *    they were as soon as he leaves them.
 * 2. An empty field gives back what waits for him there.
 * 3. What he sends is out of his hands until it comes back. The reason of a report also leaves the field when he turns
 *    away: the next press begins a comment.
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
    is?: 'inField',
  ) => {
    // The same article may be open below this one, with draft in its field.
    if (!articleId || !purpose || isSending || (!text && !restoredDraft)) return;
    const draft = restoredDraft?.text === text ? restoredDraft : { ...purpose, text };
    dispatch(DraftActions.draftSaved(getDraftField(getState(), owner, articleId), draft, is));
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
      const found = purpose.type === 'comment' ? draft : { ...purpose, text: draft.text };
      dispatch(ArticleDetailActions.setArticleDetailAction(screenKey, found));
    }
    return { ...current, purpose, restoredDraft: draft };
  };

  const syncWithAction = useEffectEvent(() => {
    const isSending = action.type.startsWith('pending');
    const hasOwnerChanged = field.owner !== owner;
    if (hasOwnerChanged) saveDraft(field);
    const isRestored = isTyping(action) && action.text !== undefined;
    const isSent = field.isSending && !isSending && !isRestored;
    let held = hasOwnerChanged || isSent ? createEmptyField(owner) : field;
    if (isTyping(action)) return setField({ ...startTyping(held, action), isSending });
    if (action.type === 'idle' && held.purpose && (!held.text || held.purpose.type === 'report')) {
      saveDraft(held);
      held = createEmptyField(owner);
    }
    setField(held.isSending === isSending ? held : { ...held, isSending });
  });
  // Before the next letter: on a slow device it would find the field of before.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each step of his is followed
  useLayoutEffect(() => syncWithAction(), [action, owner]);
  const saveOnUnmount = useEffectEvent(() => void saveDraft(field));
  useLayoutEffect(() => () => saveOnUnmount(), []);
  /** The phone may end the app then. What is kept counts as restoredDraft: once he empties the field, it goes, too. */
  const saveInBackground = useEffectEvent(() => {
    const restoredDraft = saveDraft(field, 'inField');
    if (restoredDraft) setField((held) => ({ ...held, restoredDraft }));
  });
  useEffect(() => onAppStateChange((state) => state !== 'active' && saveInBackground()), []);

  const foundComment = useSelector(
    ({ comments }) => articleId && comments.articleComments.get(articleId)?.foundComment,
  );
  useLayoutEffect(() => {
    // Unless he has changed them.
    if (foundComment)
      setField((held) => (held.text === foundComment.content ? { ...held, text: '' } : held));
  }, [foundComment]);

  return {
    text: field.text,
    purpose: field.purpose,
    onChangeText: (text: string) => setField((held) => ({ ...held, text })),
  };
}
