/*
 * Plays short stories against a store with the real slices and counts how often `useShowComments`
 * calls `show`. In each row a string mounts the hook and an action goes to the store. The order
 * matters, because the hook notes when it mounts whether a comment is on its way or has just
 * arrived.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { backend } from '@/Backend/feature';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import type { ArticleDetailAction } from './ArticleDetailAction';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { CommentActions } from './CommentRedux';
import { DraftActions } from './DraftRedux';
import { comments } from './feature';
import { sampleComment } from './sampleComments';
import { useShowComments } from './useShowComments';

const article = { articleId: '7', title: '灯塔' };
const draft = { type: 'comment', text: '好' } as const;
const send = DraftActions.draftSent({ owner: '', fieldId: '7' }, draft, 0);
const arrive = CommentActions.addCommentSuccess(article, sampleComment({ articleId: '7' }));
/**
 * The screen key must be the one that the hook is mounted with below, or the hook would not see
 * these bar states.
 */
const become = (bar: ArticleDetailAction) =>
  ArticleDetailActions.setArticleDetailAction('above', bar);
const press = become({ type: 'comment' });
const pending = become({ type: 'pendingComment' });

type Step = 'opens the page' | 'opens an episode' | typeof send | typeof arrive | typeof press;

// In the fourth story the first press counts once. The draft that follows `pendingComment` doesn't
// count, the press after idle does, and the last draft leaves the type at `comment`, so the total
// is 2.
test.each<[string, Step[], number]>([
  ['is back before it arrives is shown it', [send, 'opens the page', arrive], 1],
  ['is back when it is there is shown it', [send, arrive, 'opens the page'], 1],
  ['sends it from over the page reads on there', ['opens the page', send, arrive], 0],
  [
    'sees his draft come back reads on, until he takes them up again',
    [
      'opens the page',
      press,
      pending,
      become(draft),
      become({ type: 'idle' }),
      press,
      become(draft),
    ],
    2,
  ],
  ['writes below an episode watches on when it arrives', ['opens an episode', press, arrive], 1],
])('who %s', async (_, steps, times) => {
  const app = await startApp(withSlicesOnly(account, backend, comments));
  // The hook hands the returned function to React as an effect cleanup, so the mock has to return
  // one.
  const show = jest.fn(() => () => {});
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={app}>{children}</Provider>
  );
  for (const step of steps) {
    if (typeof step !== 'string') await act(() => app.begin(step));
    else {
      const isOwnShown = step === 'opens the page';
      await renderHook(() => useShowComments('above', '7', show, isOwnShown), { wrapper });
    }
  }
  expect(show).toHaveBeenCalledTimes(times);
});
