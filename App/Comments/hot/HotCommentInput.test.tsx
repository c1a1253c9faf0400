import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { startApp, stateOf } from '@/Store/startApp';
import { comments } from '../feature';
import { readHotComment } from './HotComment';
import { HotCommentInput } from './HotCommentInput';
import { HotCommentActions } from './HotCommentRedux';

fakeServer();

const answerTo = (comment_id: string, text?: string) =>
  HotCommentActions.setHotCommentAction({
    type: 'reply',
    comment: { ...readHotComment({ comment_id }), articleId: '7' },
    text,
  });

test('a text that comes back replaces none that was written since, and another comment leaves the field its keyboard', async () => {
  const app = await startApp(comments, stateOf(account, backend, components, i18n, navigation));
  const key = app.getState().navigation.currentRouteKey ?? '';
  await render(
    <Provider store={app}>
      <NavigationRouteContext value={{ key, name: 'Home', params: undefined }}>
        <HotCommentInput bottom={0} />
      </NavigationRouteContext>
    </Provider>,
  );
  const field = () => screen.getByPlaceholderText(/./);
  await act(() => app.begin(answerTo('1')));
  await fireEvent.changeText(field(), '在路上');
  await act(() => app.begin(answerTo('1', '先托底')));
  expect(field().props.value).toBe('在路上\n先托底');

  const first = field();
  await act(() => app.begin(answerTo('2', '先托底')));
  expect(field().props.value).toBe('先托底');
  expect(field()).toBe(first);
  await act(() => app.begin(answerTo('3')));
  expect(field().props.value).toBe('');
});
