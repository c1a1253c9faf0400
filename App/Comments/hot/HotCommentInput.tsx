import { useEffect, useEffectEvent, useState } from 'react';
import { useTexts } from '@/I18n/translator';
import { useIsScreenSeen } from '@/Navigation/useIsScreenSeen';
import { useKeyboardHeight } from '@/Platform/keyboard';
import { useSelector, useStore } from '@/Store/hooks';
import { CommentInput } from '../CommentInput';
import { HOT, UnsentActions } from '../UnsentRedux';
import { joined, writerOf } from '../unsentWords';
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
  const back = 'text' in action ? action.text : undefined;
  const [given, setGiven] = useState<string>();
  const [text, setText] = useState('');
  if (given !== back) {
    setGiven(back);
    setText(joined(text, back));
  }

  const end = () => {
    dispatch(setHotCommentAction({ type: 'idle' }));
  };
  const leave = useEffectEvent(() => {
    // What is on its way goes on.
    if (getState().hotComment.hotCommentAction.type === 'reply') end();
    if (type !== 'reply') return;
    const field = { writer, field: HOT };
    dispatch(UnsentActions.wordsLeft(field, { type: 'hotReply', comment, text }));
  });
  useEffect(() => () => leave(), []);

  const send = () => {
    if (type === 'reply') dispatch(addHotCommentRequest(text, comment));
  };
  return (
    <CommentInput
      phase={type === 'reply' ? 'typing' : 'pending'}
      text={text}
      onChangeText={setText}
      note={t('replying', { username: comment.username || t('zabrouser') })}
      placeholder={t('replyPlaceholder')}
      sendLabel={t('send')}
      onPressSendButton={send}
      onEndEditing={end}
      style={{ paddingBottom: Math.max(0, keyboardHeight - bottom) }}
    />
  );
}
