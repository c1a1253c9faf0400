import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { AuthActions } from '@/Account';
import { account } from '@/Account/feature';
import { createFakeServer } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { pickSlices, startApp } from '@/Store/startApp';
import { comments } from '../feature';
import { parseHotComment } from './HotComment';
import { HotCommentInput } from './HotCommentInput';
import { HotCommentActions } from './HotCommentRedux';

jest.mock('@/Platform/appState', () => jest.requireActual('@/Platform/appState.web'));

createFakeServer();

const start = () => startApp(comments, pickSlices(account, backend, components, i18n, navigation));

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
  const getInput = () => screen.getByPlaceholderText(/./);
  return { app, getInput };
}

const startReply = (comment_id: string, text?: string) =>
  HotCommentActions.setHotCommentAction({
    type: 'reply',
    comment: { ...parseHotComment({ comment_id }), articleId: '7' },
    text,
  });

test('a restored text is appended to the current one, and switching comments keeps the input mounted', async () => {
  const { app, getInput } = await openBar();
  await act(() => app.dispatchAndFlush(startReply('1')));
  await fireEvent.changeText(getInput(), '在路上');
  await act(() => app.dispatchAndFlush(startReply('1', '先托底')));
  expect(getInput().props.value).toBe('在路上\n先托底');

  const first = getInput();
  await act(() => app.dispatchAndFlush(startReply('2', '先托底')));
  expect(getInput().props.value).toBe('先托底');
  expect(getInput()).toBe(first);
  await act(() => app.dispatchAndFlush(startReply('3')));
  expect(getInput().props.value).toBe('');
});

test('in the background a reply stays in the input and is stored with its comment', async () => {
  const { app, getInput } = await openBar();
  await act(() =>
    app.dispatchAndFlush(AuthActions.updateAuthToken({ authorization: 'one' }), startReply('1')),
  );
  for (const text of ['在路', '在路上', '']) {
    await fireEvent.changeText(getInput(), text);
    await act(() => browserDevice.setAppState('background'));
    await app.dispatchAndFlush();
    expect(getInput().props.value).toBe(text);
    const { entries } = (await start()).getState().drafts;
    const reply = { status: 'saved', draft: { text, comment: { comment_id: '1' } } };
    expect(entries).toMatchObject(text ? [reply] : []);
  }
});
