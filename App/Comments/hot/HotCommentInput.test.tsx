import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { AuthActions } from '@/Account';
import { account } from '@/Account/feature';
import { fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { comments } from '../feature';
import { parseHotComment } from './HotComment';
import { HotCommentInput } from './HotCommentInput';
import { HotCommentActions } from './HotCommentRedux';

jest.mock('@/Platform/appState', () => jest.requireActual('@/Platform/appState.web'));

fakeServer();

const start = () =>
  startApp(comments, withSlicesOnly(account, backend, components, i18n, navigation));

async function openBar() {
  const app = await start();
  const key = app.getState().navigation.currentRouteKey ?? '';
  await render(
    <Provider store={app}>
      <NavigationRouteContext value={{ key, name: 'Home', params: undefined }}>
        <HotCommentInput bottom={0} />
      </NavigationRouteContext>
    </Provider>,
  );
  const field = () => screen.getByPlaceholderText(/./);
  return { app, field };
}

const answerTo = (comment_id: string, text?: string) =>
  HotCommentActions.setHotCommentAction({
    type: 'reply',
    comment: { ...parseHotComment({ comment_id }), articleId: '7' },
    text,
  });

test('a text that comes back replaces none that was written since, and another comment leaves the field its keyboard', async () => {
  const { app, field } = await openBar();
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

test('half an answer stays in its field at rest, and waits for its comment when the phone has ended the app', async () => {
  const { app, field } = await openBar();
  await act(() => app.begin(AuthActions.updateAuthToken({ authorization: 'one' }), answerTo('1')));
  for (const text of ['在路', '在路上', '']) {
    await fireEvent.changeText(field(), text);
    await act(() => browserDevice.setAppState('background'));
    await app.begin();
    expect(field().props.value).toBe(text);
    const { entries } = (await start()).getState().drafts;
    const answer = { is: 'saved', draft: { text, comment: { comment_id: '1' } } };
    expect(entries).toMatchObject(text ? [answer] : []);
  }
});
