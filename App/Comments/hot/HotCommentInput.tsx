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
import { DraftActions, HOT_COMMENT_FIELD } from '../DraftRedux';
import { getDraftField, getDraftOwner, mergeText } from '../drafts';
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
  const isFocused = useIsScreenFocused();
  const action = useSelector(({ hotComment }) => hotComment.hotCommentAction);
  if (!isFocused || action.type === 'idle') return null;
  return <Bar action={action} bottom={bottom} />;
}

type ActiveHotCommentAction = Exclude<HotCommentAction, { type: 'idle' }>;

function Bar({ action, bottom }: Props & { action: ActiveHotCommentAction }) {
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
      <ReplyDraft key={comment.comment_id} action={action} text={text} setText={setText} />
    </>
  );
}

type ReplyDraftProps = {
  action: ActiveHotCommentAction;
  text: string;
  setText: Dispatch<SetStateAction<string>>;
};

/** Half an answer stays with its comment when the reader turns to another one. The field stays, with its keyboard. */
function ReplyDraft({ action, text, setText }: ReplyDraftProps) {
  const { dispatch, getState } = useStore();
  const { type, comment } = action;
  const owner = useSelector(getDraftOwner);
  const restoredText = 'text' in action ? action.text : undefined;
  // Once the field has the focus: a browser leaves the caret before draft that stood there earlier.
  useLayoutEffect(
    () => setText((written) => mergeText(written, restoredText)),
    [restoredText, setText],
  );

  const saveDraft = (is?: 'inField') => {
    if (type !== 'reply') return;
    const draft = { type: 'hotReply', comment, text } as const;
    dispatch(
      DraftActions.draftSaved(getDraftField(getState(), owner, HOT_COMMENT_FIELD), draft, is),
    );
  };
  const stopReplying = useEffectEvent(() => {
    const { hotCommentAction: now } = getState().hotComment;
    // What is on its way goes on, and so does what he has turned to.
    if (now.type === 'reply' && now.comment === comment) {
      dispatch(setHotCommentAction({ type: 'idle' }));
    }
    setText('');
    saveDraft();
  });
  useLayoutEffect(() => () => stopReplying(), []);
  const saveInBackground = useEffectEvent(() => saveDraft('inField'));
  useEffect(() => onAppStateChange((state) => state !== 'active' && saveInBackground()), []);
  return null;
}
