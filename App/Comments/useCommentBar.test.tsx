import { NavigationRouteContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { startApp, stateOf } from '@/Store/startApp';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { comments } from './feature';
import { UnsentActions } from './UnsentRedux';
import { useCommentBar } from './useCommentBar';

fakeServer();

test('an article that closes above itself takes no words out of the field below', async () => {
  const app = await startApp(comments, stateOf(account, backend, components, i18n, navigation));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={app}>
      <NavigationRouteContext value={{ key: 'above', name: 'ArticleDetail', params: undefined }}>
        {children}
      </NavigationRouteContext>
    </Provider>
  );
  const words = { type: 'comment', text: '好' } as const;
  const below = { writer: '', field: '7' };
  app.dispatch(UnsentActions.wordsSent(below, words, 1));
  app.dispatch(UnsentActions.wordsBack(words, 'inField'));
  const article = { articleId: '7', title: '灯塔', commentUrl: 'https://news.example/7' };
  const { unmount } = await renderHook(() => useCommentBar('above', article), { wrapper });
  const { setArticleDetailAction } = ArticleDetailActions;
  await act(() => app.begin(setArticleDetailAction('above', { type: 'comment' })));
  await unmount();
  expect(app.getState().unsentWords.notes).toMatchObject([{ words, sentAfter: 1 }]);
});
