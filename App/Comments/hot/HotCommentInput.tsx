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
import { appendRestoredText, createDraftMetadata, getDraftOwnerId } from '../drafts';
import { type HotCommentAction, HotCommentActions } from './HotCommentRedux';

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
  return <ReplyBar action={action} bottom={bottom} />;
}

type ActiveHotCommentAction = Exclude<HotCommentAction, { type: 'idle' }>;

function ReplyBar({ action, bottom }: Props & { action: ActiveHotCommentAction }) {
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
      <ReplyDraftAutosave key={comment.comment_id} action={action} text={text} setText={setText} />
    </>
  );
}

type ReplyDraftAutosaveProps = {
  action: ActiveHotCommentAction;
  text: string;
  setText: Dispatch<SetStateAction<string>>;
};

/** React remounts this component for each hot comment, but must not remount the text input. */
function ReplyDraftAutosave({ action, text, setText }: ReplyDraftAutosaveProps) {
  const { dispatch, getState } = useStore();
  const { type, comment } = action;
  const owner = useSelector(getDraftOwnerId);
  const restoredText = 'text' in action ? action.text : undefined;
  // Set the text after the input has received the focus, otherwise browsers place the cursor before the
  // text.
  useLayoutEffect(
    () => setText((written) => appendRestoredText(written, restoredText)),
    [restoredText, setText],
  );

  const saveDraft = (status?: 'inField') => {
    if (type !== 'reply') return;
    const draft = { type: 'hotReply', comment, text } as const;
    dispatch(
      DraftActions.draftSaved(
        createDraftMetadata(getState(), owner, HOT_COMMENT_FIELD),
        draft,
        status,
      ),
    );
  };
  const stopReplying = useEffectEvent(() => {
    const { hotCommentAction: now } = getState().hotComment;
    // Keep the bar open if the reply is being sent or the user has switched to another comment.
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
