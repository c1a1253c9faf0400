import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { backend } from '@/Backend/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { openURL } from '@/Platform/Linking/links';
import type { PageProps } from '@/Platform/WebPage/webPage';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { player } from './feature';
import { InlineVideo } from './InlineVideo';

jest.mock('@/Platform/Linking/links', () => ({ openURL: jest.fn() }));
jest.mock('@/Platform/WebPage/webPage', () => ({ WebPage: 'WebPage' }));

const video = { type: 'youtube', videoId: 'lamp', playerId: null, duration: 9 };

/** The film's own page; none while the still is shown. */
const page = () => screen.container.queryAll(({ type }) => type === 'WebPage')[0];

/** The film takes the screen, or leaves it. */
const fill = (isFull: boolean) => act(async () => page()?.props.onFullScreen(isFull));

/** A film in a list, which the reader has started. */
async function start() {
  const store = await startApp(withSlicesOnly(backend, i18n, navigation, player));
  const row = (canPlay: boolean) => (
    <Provider store={store}>
      <InlineVideo
        title="灯塔"
        video={{ ...video, thumbnail: null, thumbnails: null }}
        canPlay={canPlay}
        onPress={() => {}}
      >
        {null}
      </InlineVideo>
    </Provider>
  );
  const { rerender } = await render(row(true));
  await fireEvent.press(screen.getByRole('button'));
  return (canPlay: boolean) => rerender(row(canPlay));
}

test('a YouTube film of a list that fills the screen stays when the phone is turned', async () => {
  const see = await start();
  await fill(true);
  await see(false);
  expect(page()).toBeDefined();
  await see(true);
  await fill(false);
  await see(false);
  expect(page()).toBeUndefined();
});

test("what the reader taps of YouTube's own opens outside the app; the film stays where it is", async () => {
  await start();
  const { onShouldStartLoadWithRequest: mayLoad }: Partial<PageProps> = page()?.props ?? {};
  const film = 'https://www.youtube.com/watch?v=lamp';
  // An iPhone does not always know that it was a tap.
  expect(mayLoad?.(film, () => false)).toBe(false);
  expect(openURL).toHaveBeenCalledWith(film);
});
