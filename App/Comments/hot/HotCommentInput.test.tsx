/*
 * Runs the reply input against a real store to check that each hot comment keeps its own draft
 * while one input element serves them all. The test types a reply to comment 1, switches to
 * comment 2 and returns.
 */
import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { pickSlices, startApp } from '@/Store/startApp';
import { comments } from '../feature';
import { parseHotComment } from './HotComment';
import { HotCommentInput } from './HotCommentInput';
import { startHotReply } from './HotCommentRedux';

test('each hot comment has its own reply, and switching between two replies keeps the input mounted', async () => {
  const app = await startApp(pickSlices(comments, account, backend, components, i18n, navigation));
  // The bar renders nothing on an unfocused screen, so the route provided below takes its key from
  // the store's current route.
  const key = app.getState().navigation.currentRouteKey ?? '';
  await render(
    <Provider store={app}>
      <NavigationRouteContext value={{ key, name: 'Home', params: undefined }}>
        <HotCommentInput bottom={0} />
      </NavigationRouteContext>
    </Provider>,
  );
  // Matches any placeholder that isn't empty, so the test doesn't depend on the translated text.
  const getInput = () => screen.getByPlaceholderText(/./);
  const reply = (comment_id: number) =>
    act(() =>
      app.dispatchAndFlush(startHotReply({ ...parseHotComment({ comment_id }), articleId: '7' })),
    );
  await reply(1);
  const first = getInput();
  await fireEvent.changeText(first, '在路上');
  await reply(2);
  // `toBe` compares identity, so a remounted input would fail here even if it looked the same.
  expect(getInput()).toBe(first);
  expect(first.props.value).toBe('');
  await reply(1);
  expect(first.props.value).toBe('在路上');
});
