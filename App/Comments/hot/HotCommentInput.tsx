import { useEffect, useEffectEvent } from 'react';
import { useTexts } from '@/I18n/translator';
import { useIsScreenSeen } from '@/Navigation/useIsScreenSeen';
import { useKeyboardHeight } from '@/Platform/keyboard';
import { useSelector, useStore } from '@/Store/hooks';
import { CommentInput } from '../CommentInput';
import { HOT, UnsentActions } from '../UnsentRedux';
import { writerOf } from '../unsentWords';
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
  const keyboardHeight = useKeyboardHeight();
  const { type, comment } = action;
  const writer = useSelector(writerOf);

  const end = () => {
    dispatch(setHotCommentAction({ type: 'idle' }));
  };
  const leave = useEffectEvent(() => {
    // What is on its way goes on.
    if (getState().hotComment.hotCommentAction.type === 'reply') end();
  });
  useEffect(() => () => leave(), []);

  const send = (text: string) => {
    if (type === 'reply') dispatch(addHotCommentRequest(text, comment));
  };
  const keep = (text: string) => {
    const field = { writer, field: HOT };
    dispatch(UnsentActions.wordsLeft(field, { type: 'hotReply', comment, text }));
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
      onLeave={keep}
      style={{ paddingBottom: Math.max(0, keyboardHeight - bottom) }}
    />
  );
}
