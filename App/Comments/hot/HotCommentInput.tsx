import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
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
  if (!isInFront || action.type === 'idle') return null;
  // Half an answer stays with its comment when the reader turns to another one.
  return <Bar key={action.comment.comment_id} action={action} bottom={bottom} />;
}

type Answering = Exclude<HotCommentAction, { type: 'idle' }>;

function Bar({ action, bottom }: Props & { action: Answering }) {
  const t = useTexts();
  const { dispatch, getState } = useStore();
  const keyboardHeight = useKeyboardHeight();
  const { type, comment } = action;
  const writer = useSelector(writerOf);
  const back = 'text' in action ? action.text : undefined;
  const [text, setText] = useState('');
  // Once the field has the focus: a browser leaves the caret before words that stood there earlier.
  useLayoutEffect(() => setText((written) => joined(written, back)), [back]);

  const end = () => {
    dispatch(setHotCommentAction({ type: 'idle' }));
  };
  const leave = useEffectEvent(() => {
    const { hotCommentAction: now } = getState().hotComment;
    // What is on its way goes on, and so does what he has turned to.
    if (now.type === 'reply' && now.comment === comment) end();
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
