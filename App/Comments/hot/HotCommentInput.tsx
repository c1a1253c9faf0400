import { useLayoutEffect, useRef, useState } from 'react';
import { useTexts } from '@/I18n/translator';
import { useIsScreenSeen } from '@/Navigation/useIsScreenSeen';
import { useKeyboardHeight } from '@/Platform/keyboard';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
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
  return <Bar action={action} bottom={bottom} />;
}

type Answering = Exclude<HotCommentAction, { type: 'idle' }>;

function Bar({ action, bottom }: Props & { action: Answering }) {
  const t = useTexts();
  const dispatch = useDispatch();
  const keyboardHeight = useKeyboardHeight();
  const { type, comment } = action;
  const [text, setText] = useAnswer(action);

  const end = () => {
    dispatch(setHotCommentAction({ type: 'idle' }));
  };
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

/**
 * What the reader writes. When he turns to another comment, half an answer stays with its own one, and the field keeps
 * the keyboard.
 */
function useAnswer({ type, comment, ...action }: Answering) {
  const { dispatch, getState } = useStore();
  const writer = useSelector(writerOf);
  const back = 'text' in action ? action.text : undefined;
  const [text, setText] = useState('');
  const held = useRef({ type, comment, text, writer });

  const leave = () => {
    const { type, comment, text, writer } = held.current;
    const { hotCommentAction: now } = getState().hotComment;
    // What is on its way goes on, and so does what he has turned to.
    if (now.type === 'reply' && now.comment === comment) {
      dispatch(setHotCommentAction({ type: 'idle' }));
    }
    setText('');
    if (type !== 'reply') return;
    dispatch(UnsentActions.wordsLeft({ writer, field: HOT }, { type: 'hotReply', comment, text }));
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: he leaves one comment at a time
  useLayoutEffect(() => leave, [comment.comment_id]);
  useLayoutEffect(() => {
    held.current = { type, comment, text, writer };
  });
  // Once the field has the focus: a browser leaves the caret before words that stood there earlier.
  // biome-ignore lint/correctness/useExhaustiveDependencies: another comment has words of its own
  useLayoutEffect(() => setText((written) => joined(written, back)), [comment.comment_id, back]);
  return [text, setText] as const;
}
