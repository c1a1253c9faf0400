import type { ReactNode } from 'react';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { type PlainTextKey, useTranslate } from '@/I18n/translator';
import { useKeyboardHeight } from '@/Platform/Input/keyboard';
import { os } from '@/Platform/os';
import { Metrics } from '@/Themes/Metrics';
import type { CommentBarState } from './CommentBarState';
import { CommentInput, type CommentInputProps, IDLE_HEIGHT, type InputPhase } from './CommentInput';

/** The article that a comment bar belongs to. */
export type BarArticle = { articleId: string; mainCategory: string; title: string };

export type ArticleInputProps = {
  /** Undefined until the article has loaded. */
  article?: BarArticle;
  articleDetailAction: CommentBarState;
  draft: CommentInputProps['draft'];
  onChangeDraft: CommentInputProps['onChangeDraft'];
  /** Whether the article has no comments yet. */
  isNoComment: boolean;
  /** Called when the user wants to write a comment. Undefined if comments are disabled. */
  onPressCommentButton?: () => void;
  onPressSendButton: () => void;
  onEndEditing: () => void;
};

type Props = ArticleInputProps & {
  actions?: ReactNode;
  keepFocusWithoutKeyboard?: boolean;
  onFocus?: () => void;
};

/** The input for comments, replies and reports. */
export function ArticleInput({
  article,
  articleDetailAction: action,
  isNoComment,
  onPressCommentButton,
  onPressSendButton,
  ...props
}: Props) {
  const t = useTranslate();
  const keyboardHeight = useKeyboardHeight();
  const { phase, placeholder, note, sendLabel = 'send' } = inputStates[action.type];
  const hint = isNoComment ? 'beTheFirstCommentDescription' : 'commentInputPlaceholder';
  const comment = 'comment' in action ? action.comment : undefined;
  return (
    <CommentInput
      {...props}
      phase={phase}
      note={note && comment && t(note, { username: comment.username || t('zabrouser') })}
      placeholder={t(placeholder ?? hint)}
      sendLabel={t(sendLabel)}
      isTextOptional={action.type === 'report'}
      hideInput={!onPressCommentButton}
      style={{ paddingBottom: Math.max(bottomPadding, phase === 'idle' ? 0 : keyboardHeight) }}
      onPress={onPressCommentButton}
      onPressSendButton={() => {
        GTMTracker.trackEvent(APP_GTM_EVENT.COMMENT, getGtmEventPayload(article));
        onPressSendButton();
      }}
    />
  );
}

export const getGtmEventPayload = (article: BarArticle | undefined) => ({
  ContentID: article?.articleId ?? '',
  ContentType: article?.mainCategory ?? '',
  Content: article?.title ?? '',
});

type InputState = {
  phase: InputPhase;
  note?: 'replying' | 'reporting';
  placeholder?: PlainTextKey;
  sendLabel?: PlainTextKey;
};

const reply = { note: 'replying', placeholder: 'replyPlaceholder' } as const;
const report = {
  note: 'reporting',
  placeholder: 'reportAbusePlaceholder',
  sendLabel: 'reportAbuse',
} as const;

const inputStates: Readonly<Record<CommentBarState['type'], InputState>> = {
  idle: { phase: 'idle' },
  chooseReportType: { phase: 'idle' },
  comment: { phase: 'typing' },
  reply: { phase: 'typing', ...reply },
  report: { phase: 'typing', ...report },
  pendingComment: { phase: 'pending' },
  pendingReply: { phase: 'pending', ...reply },
  pendingReport: { phase: 'pending', ...report },
  successComment: { phase: 'success' },
  successReply: { phase: 'success' },
  successReport: { phase: 'success' },
};

/** Bottom padding of the bar. Limited on iOS, where the safe area is larger than the home indicator. */
const bottomPadding =
  os === 'ios' ? Math.min(25, Metrics.bottomSafeAreaPadding) : Metrics.bottomSafeAreaPadding;

/** The height of the comment bar while the user isn't writing, including the safe area below it. */
export const barHeight = IDLE_HEIGHT + bottomPadding;
