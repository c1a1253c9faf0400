import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { backend } from '@/Backend/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import type { PageProps } from '@/Platform/webPage';
import { startApp, stateOf } from '@/Store/startApp';
import { player } from './feature';
import { InlineVideo } from './InlineVideo';

jest.mock('@/Platform/webPage', () => ({ WebPage: 'WebPage' }));

const video = { type: 'youtube', videoId: 'lamp', playerId: null, duration: 9 };

/** The film's own page; none while the still is shown. */
const page = () => screen.container.queryAll(({ type }) => type === 'WebPage')[0];

/** The film takes the screen, or leaves it, and the page's script hears of it. */
async function fill(isFull: boolean) {
  const { startScript = '', onMessage }: Partial<PageProps> = page()?.props ?? {};
  const document = Object.assign(new EventTarget(), { fullscreenElement: isFull ? {} : null });
  const postMessage = (data: string) => onMessage?.({ data, origin: 'null' });
  new Function('document', 'window', startScript)(document, {
    ReactNativeWebView: { postMessage },
  });
  await act(async () => void document.dispatchEvent(new Event('fullscreenchange')));
}

test('a YouTube film of a list that fills the screen stays when the phone is turned', async () => {
  const store = await startApp(stateOf(backend, i18n, navigation, player));
  const row = (isVideoCanPlay: boolean) => (
    <Provider store={store}>
      <InlineVideo
        title="灯塔"
        video={{ ...video, thumbnail: null, thumbnails: null }}
        isVideoCanPlay={isVideoCanPlay}
        onPress={() => {}}
      >
        {null}
      </InlineVideo>
    </Provider>
  );
  const { rerender } = await render(row(true));
  await fireEvent.press(screen.getByRole('button'));
  await fill(true);
  await rerender(row(false));
  expect(page()).toBeDefined();
  await rerender(row(true));
  await fill(false);
  await rerender(row(false));
  expect(page()).toBeUndefined();
});
