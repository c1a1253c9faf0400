import type { ReactNode } from 'react';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { type PlainTextKey, useTranslate } from '@/I18n/translator';
import { useKeyboardHeight } from '@/Platform/Input/keyboard';
import { os } from '@/Platform/os';
import { Metrics } from '@/Themes/Metrics';
import type { ArticleDetailAction } from './ArticleDetailAction';
import { CommentInput, type CommentInputProps, IDLE_HEIGHT, type InputPhase } from './CommentInput';

/** What is read and written about. */
export type BarArticle = { articleId: string; mainCategory: string; title: string };

export type ArticleInputProps = {
  /** Nothing as long as it is unknown. */
  article?: BarArticle;
  articleDetailAction: ArticleDetailAction;
  text: CommentInputProps['text'];
  onChangeText: CommentInputProps['onChangeText'];
  savedText?: CommentInputProps['savedText'];
  /** The reader would be the first. */
  isNoComment: boolean;
  /** The reader wants to comment. Left out where nobody can. */
  onPressCommentButton?: () => void;
  onPressSendButton: () => void;
  onEndEditing: () => void;
};

type Props = ArticleInputProps & {
  actions?: ReactNode;
  keepFocusWithoutKeyboard?: boolean;
  onFocus?: () => void;
};

/** Comments, replies and reports about an article are written here. */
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
        GTMTracker.trackEvent(APP_GTM_EVENT.COMMENT, getGtmContent(article));
        onPressSendButton();
      }}
    />
  );
}

/** What reports say of the article. */
export const getGtmContent = (article: BarArticle | undefined) => ({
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

const inputStates: Readonly<Record<ArticleDetailAction['type'], InputState>> = {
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

/** An iPhone's own bar is thin: it needs less room than the system keeps free for it. */
const bottomPadding =
  os === 'ios' ? Math.min(25, Metrics.bottomSafeAreaPadding) : Metrics.bottomSafeAreaPadding;

/** What the bar takes of a screen. */
export const barHeight = IDLE_HEIGHT + bottomPadding;
