import {
  type Dispatch,
  type SetStateAction,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useState,
} from 'react';
import { useTranslate } from '@/I18n/translator';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { onAppStateChange } from '@/Platform/appState';
import { useKeyboardHeight } from '@/Platform/Input/keyboard';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { CommentInput } from '../CommentInput';
import { HOT, UnsentActions } from '../UnsentRedux';
import { fieldOf, joined, writerOf } from '../unsentWords';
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
  const isInFront = useIsScreenFocused();
  const action = useSelector(({ hotComment }) => hotComment.hotCommentAction);
  if (!isInFront || action.type === 'idle') return null;
  return <Bar action={action} bottom={bottom} />;
}

type Answering = Exclude<HotCommentAction, { type: 'idle' }>;

function Bar({ action, bottom }: Props & { action: Answering }) {
  const t = useTranslate();
  const dispatch = useDispatch();
  const keyboardHeight = useKeyboardHeight();
  const { type, comment } = action;
  const [text, setText] = useState('');

  const end = () => {
    dispatch(setHotCommentAction({ type: 'idle' }));
  };
  const send = () => {
    if (type === 'reply') dispatch(addHotCommentRequest(text, comment));
  };
  return (
    <>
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
      <Answer key={comment.comment_id} action={action} text={text} setText={setText} />
    </>
  );
}

type AnswerProps = {
  action: Answering;
  text: string;
  setText: Dispatch<SetStateAction<string>>;
};

/** Half an answer stays with its comment when the reader turns to another one. The field stays, with its keyboard. */
function Answer({ action, text, setText }: AnswerProps) {
  const { dispatch, getState } = useStore();
  const { type, comment } = action;
  const writer = useSelector(writerOf);
  const back = 'text' in action ? action.text : undefined;
  // Once the field has the focus: a browser leaves the caret before words that stood there earlier.
  useLayoutEffect(() => setText((written) => joined(written, back)), [back, setText]);

  const keep = (is?: 'inField') => {
    if (type !== 'reply') return;
    const words = { type: 'hotReply', comment, text } as const;
    dispatch(UnsentActions.wordsLeft(fieldOf(getState(), writer, HOT), words, is));
  };
  const leave = useEffectEvent(() => {
    const { hotCommentAction: now } = getState().hotComment;
    // What is on its way goes on, and so does what he has turned to.
    if (now.type === 'reply' && now.comment === comment) {
      dispatch(setHotCommentAction({ type: 'idle' }));
    }
    setText('');
    keep();
  });
  useLayoutEffect(() => () => leave(), []);
  const rest = useEffectEvent(() => keep('inField'));
  useEffect(() => onAppStateChange((state) => state !== 'active' && rest()), []);
  return null;
}
