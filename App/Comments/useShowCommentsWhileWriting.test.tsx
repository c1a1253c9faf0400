/*
 * Checks how often `useShowCommentsWhileWriting` calls its callback, depending on whether the page
 * was opened before or after the comment was sent. Each row lists steps that run in order on one
 * store: strings mount the hook, actions are dispatched. The expected number is the total after
 * the last step.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { backend } from '@/Backend/feature';
import { pickSlices, startApp } from '@/Store/startApp';
import { ArticleDetailActions } from './ArticleDetailRedux';
import type { CommentBarState } from './CommentBarState';
import { CommentActions } from './CommentRedux';
import { DraftActions } from './DraftRedux';
import { comments } from './feature';
import { createSampleComment } from './sampleComments';
import { useShowCommentsWhileWriting } from './useShowCommentsWhileWriting';

const article = { articleId: '7', title: '灯塔' };
const draftSent = DraftActions.sendingStarted('/7', { text: '好' });
const commentPosted = CommentActions.addCommentSuccess(
  article,
  createSampleComment({ articleId: '7' }),
);
const setAction = (bar: CommentBarState) =>
  ArticleDetailActions.setArticleDetailAction('above', bar);
const commentStarted = setAction({ type: 'comment' });

type Step =
  | 'opens the page'
  | 'opens an episode'
  | typeof draftSent
  | typeof commentPosted
  | typeof commentStarted;

// In the first two rows the hook mounts while a comment is being sent or is new, so it shows that
// comment once. In the third it mounts earlier and nobody starts a comment on the page, so nothing
// is shown.
test.each<[string, Step[], number]>([
  ['page opened while the comment is being sent', [draftSent, 'opens the page', commentPosted], 1],
  ['page opened after the comment was posted', [draftSent, commentPosted, 'opens the page'], 1],
  [
    'comment sent from the comment sheet above the page',
    ['opens the page', draftSent, commentPosted],
    0,
  ],
  [
    'comment below an episode: only when the user starts it',
    ['opens an episode', commentStarted, commentPosted],
    1,
  ],
])('calls `show` as often as expected: %s', async (_, steps, times) => {
  const app = await startApp(pickSlices(account, backend, comments));
  const show = jest.fn(() => () => {});
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={app}>{children}</Provider>
  );
  for (const step of steps) {
    // `act` lets the effects of one step finish before the next step begins.
    if (typeof step !== 'string') await act(() => app.dispatchAndFlush(step));
    else {
      // An episode passes false, so in the last row only the start of the comment counts and the
      // posted comment adds no second call.
      const showOwnComment = step === 'opens the page';
      await renderHook(() => useShowCommentsWhileWriting('above', '7', show, showOwnComment), {
        wrapper,
      });
    }
  }
  expect(show).toHaveBeenCalledTimes(times);
});
