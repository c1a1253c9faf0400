import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { backend } from '@/Backend/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { openURL } from '@/Platform/Linking/links';
import type { PageProps } from '@/Platform/WebPage/webPage';
import { pickSlices, startApp } from '@/Store/startApp';
import { player } from './feature';
import { InlineVideo } from './InlineVideo';

jest.mock('@/Platform/Linking/links', () => ({ openURL: jest.fn() }));
jest.mock('@/Platform/WebPage/webPage', () => ({ WebPage: 'WebPage' }));

const video = { type: 'youtube', videoId: 'lamp', playerId: null, duration: 9 };

/** Returns the player's web page, or undefined while the thumbnail is shown. */
const getPlayerPage = () => screen.container.queryAll(({ type }) => type === 'WebPage')[0];

/** Enters or leaves full screen. */
const setFullScreen = (isFull: boolean) =>
  act(async () => getPlayerPage()?.props.onFullScreen(isFull));

/** Renders a video in a list and starts it. Returns a function that updates `canPlay`. */
async function startVideo() {
  const store = await startApp(pickSlices(backend, i18n, navigation, player));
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

test('a YouTube video in full screen keeps playing when rotation hides its row', async () => {
  const setCanPlay = await startVideo();
  await setFullScreen(true);
  await setCanPlay(false);
  expect(getPlayerPage()).toBeDefined();
  await setCanPlay(true);
  await setFullScreen(false);
  await setCanPlay(false);
  expect(getPlayerPage()).toBeUndefined();
});

test('YouTube links open outside the app, and the video stays open', async () => {
  await startVideo();
  const { onShouldStartLoadWithRequest: mayLoad }: Partial<PageProps> =
    getPlayerPage()?.props ?? {};
  const link = 'https://www.youtube.com/watch?v=lamp';
  // The function reports that there was no tap. The link must open anyway, because iOS doesn't report all taps.
  expect(mayLoad?.(link, () => false)).toBe(false);
  expect(openURL).toHaveBeenCalledWith(link);
});
