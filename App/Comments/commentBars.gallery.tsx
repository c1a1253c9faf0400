/*
 * Shows the comment bars in fixed states, and lets three of them run through a whole send without
 * a server. The interactive samples keep their action and draft in local state: a press on the
 * comment button opens the input, sending moves to the pending type, and a timer then reports a
 * success or restores the first action. The other samples pass constant props with handlers that
 * do nothing, so pressing them changes nothing.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { ArticleActionBar } from './ArticleActionBar';
import type { CommentBarState } from './CommentBarState';
import type { CommentRenderObject } from './CommentRenderObject';
import { DetailActionBar } from './DetailActionBar';
import { emptyDraft } from './DraftRedux';
import { createSampleComment } from './sampleComments';

const noop = () => undefined;

const article = { articleId: '1001', mainCategory: '生活', title: '沙滩上的一个早晨' };
const sharedProps = {
  article,
  isNoComment: false,
  draft: emptyDraft,
  onChangeDraft: noop,
  onPressCommentButton: noop,
  onPressSendButton: noop,
  onEndEditing: noop,
};
const buttons = {
  shared: { url: 'https://vornix.localhost', message: article.title },
  isBookmarked: true,
  onPressBookmarkButton: noop,
  testIdScreenName: 'gallery',
};

/**
 * Maps the type of an open input to the types that follow it. A reply, for example, goes from
 * `reply` to `pendingReply`, then to `successReply`, or back to `reply` if it is rejected.
 */
const nextActions = {
  comment: { pending: 'pendingComment', success: 'successComment' },
  reply: { pending: 'pendingReply', success: 'successReply' },
  report: { pending: 'pendingReport', success: 'successReport' },
} as const;
/**
 * Tied to the keys of `nextActions`, so the lookup by `first.type` can't miss.
 */
type TypingAction = Extract<CommentBarState, { type: keyof typeof nextActions }>;

/** A comment bar with a mocked server that responds after one second. */
function BarWithMockedServer({
  action: first,
  isRejected,
}: {
  action: TypingAction;
  isRejected?: boolean;
}) {
  const [action, setAction] = useState<CommentBarState>({ type: 'idle' });
  const [draft, setDraft] = useState(emptyDraft);
  const { pending, success } = nextActions[first.type];
  // The success state lasts just until this effect runs. It empties the draft and closes the
  // input, whereas a rejection doesn't match `success` and so leaves the text for another try.
  useEffect(() => {
    if (action.type !== success) return;
    setDraft(emptyDraft);
    setAction({ type: 'idle' });
  }, [action, success]);
  return (
    <DetailActionBar
      {...sharedProps}
      {...buttons}
      articleDetailAction={action}
      draft={draft}
      onChangeDraft={setDraft}
      onPressCommentButton={() => setAction(first)}
      onPressSendButton={() => {
        setAction({ ...first, type: pending });
        // The third argument of `setTimeout` is passed on to `setAction`. A rejection restores
        // `first`, including the comment that is being replied to.
        setTimeout(setAction, 1000, isRejected ? first : { type: success });
      }}
      onEndEditing={() => setAction({ type: 'idle' })}
    />
  );
}

const comment: CommentRenderObject = createSampleComment();
const reportCommentType = { id: '1', title: '广告' };

/** Samples of the comment bars in all states. */
export const commentBars: Record<string, ReactNode> = {
  'a comment, sent in one second': <BarWithMockedServer action={{ type: 'comment' }} />,
  'a reply that the server rejects': (
    <BarWithMockedServer action={{ type: 'reply', comment }} isRejected />
  ),
  'a report with an optional text': (
    <BarWithMockedServer action={{ type: 'report', comment, reportCommentType }} />
  ),
  'the first comment': (
    <DetailActionBar
      {...sharedProps}
      {...buttons}
      articleDetailAction={{ type: 'idle' }}
      isNoComment
    />
  ),
  'a saved draft': (
    <DetailActionBar
      {...sharedProps}
      {...buttons}
      articleDetailAction={{ type: 'idle' }}
      draft={{ text: '下周就去坐慢车，带上孩子和外婆' }}
    />
  ),
  'comments disabled': (
    <DetailActionBar
      {...sharedProps}
      {...buttons}
      onPressCommentButton={undefined}
      articleDetailAction={{ type: 'idle' }}
    />
  ),
  'below a photo story': (
    <ArticleActionBar {...sharedProps} {...buttons} isDark articleDetailAction={{ type: 'idle' }} />
  ),
  'in the comment sheet': (
    <ArticleActionBar {...sharedProps} isInModel articleDetailAction={{ type: 'idle' }} />
  ),
};
