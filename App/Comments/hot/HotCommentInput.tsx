import { useEffect, useEffectEvent } from 'react';
import { isSignedOn } from '@/Account';
import { useTexts } from '@/I18n/translator';
import { useIsScreenSeen } from '@/Navigation/useIsScreenSeen';
import { useNavigation } from '@/Navigation/useNavigation';
import { useKeyboardHeight } from '@/Platform/keyboard';
import { useSelector, useStore } from '@/Store/hooks';
import { CommentInput } from '../CommentInput';
import { type HotCommentAction, HotCommentActions } from './HotCommentRedux';

const { addHotCommentRequest, setHotCommentAction } = HotCommentActions;

type Props = {
  /** How far above the screen's lower end the bar lies. */
  bottom: number;
};

/**
 * Here hot comments are answered. Each screen that shows them has it below its list; it is there for as
 * long as the reader writes, on the screen in front.
 */
export function HotCommentInput({ bottom }: Props) {
  const isInFront = useIsScreenSeen();
  const action = useSelector(({ hotComment }) => hotComment.hotCommentAction);
  return isInFront && action.type !== 'idle' && <Bar action={action} bottom={bottom} />;
}

type Answering = Exclude<HotCommentAction, { type: 'idle' }>;

function Bar({ action, bottom }: Props & { action: Answering }) {
  const t = useTexts();
  const { dispatch, getState } = useStore();
  const { navigate } = useNavigation();
  const keyboardHeight = useKeyboardHeight();
  const { type, comment } = action;

  const end = () => {
    dispatch(setHotCommentAction({ type: 'idle' }));
  };
  const leave = useEffectEvent(() => {
    // What is on its way goes on.
    if (getState().hotComment.hotCommentAction.type === 'reply') end();
  });
  useEffect(() => () => leave(), []);

  const send = (text: string) => {
    if (type !== 'reply') return;
    if (isSignedOn(getState().auth)) dispatch(addHotCommentRequest(text, comment));
    // Signed out while he wrote. He comes back to his text, and may still change it.
    else navigate('Auth', { successAction: setHotCommentAction({ ...action, type, text }) });
  };
  return (
    <CommentInput
      phase={type === 'reply' ? 'typing' : 'pending'}
      draft={'text' in action ? action.text : undefined}
      note={t('replying', { username: comment.username || t('zabrouser') })}
      placeholder={t('replyPlaceholder')}
      sendLabel={t('send')}
      onPressSendButton={send}
      onEndEditing={end}
      style={{ paddingBottom: Math.max(0, keyboardHeight - bottom) }}
    />
  );
}
