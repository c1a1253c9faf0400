import { useLayoutEffect } from 'react';
import { useTranslate } from '@/I18n/translator';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useKeyboardHeight } from '@/Platform/Input/keyboard';
import { useDispatch, useSelector } from '@/Store/hooks';
import { CommentInput } from '../CommentInput';
import { getHotReplyPlace } from '../DraftRedux';
import { useDraft } from '../useDraft';
import { HotCommentActions, type HotCommentTarget } from './HotCommentRedux';

const { addHotCommentRequest, setHotCommentAction } = HotCommentActions;

type Props = {
  /** The distance between the reply bar and the bottom of the screen. */
  bottom: number;
};

/** Render this bar below each list of hot comments. It appears only while the user writes a reply. */
export function HotCommentInput({ bottom }: Props) {
  const isFocused = useIsScreenFocused();
  const action = useSelector(({ hotComment }) => hotComment.hotCommentAction);
  if (!isFocused || action.type === 'idle') return null;
  return <ReplyBar comment={action.comment} bottom={bottom} />;
}

function ReplyBar({ comment, bottom }: Props & { comment: HotCommentTarget }) {
  const t = useTranslate();
  const dispatch = useDispatch();
  const keyboardHeight = useKeyboardHeight();
  const [draft, setDraft] = useDraft(getHotReplyPlace(comment));
  const close = () => {
    dispatch(setHotCommentAction({ type: 'idle' }));
  };
  // Close the bar when the user leaves the screen, otherwise it would appear on the next screen.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only runs when the bar unmounts
  useLayoutEffect(() => close, []);
  return (
    <CommentInput
      phase={draft.isSending ? 'pending' : 'typing'}
      draft={draft}
      onChangeDraft={setDraft}
      note={t('replying', { username: comment.username || t('zabrouser') })}
      placeholder={t('replyPlaceholder')}
      sendLabel={t('send')}
      onPressSendButton={() => dispatch(addHotCommentRequest(comment, draft))}
      onEndEditing={close}
      style={{ paddingBottom: Math.max(0, keyboardHeight - bottom) }}
    />
  );
}
