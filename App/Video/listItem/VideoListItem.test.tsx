/*
 * Renders `VideoListItem` in a real store and presses its parts, to check where each tap leads and
 * what it reports. Navigation is replaced by a mock and `Tracker` by a spy, so nothing leaves the
 * test. `show` must run first in each test, because it clears earlier calls and supplies the
 * mocked navigation.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { Tracker } from '@/Analytics/Tracker';
import { backend } from '@/Backend/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { useNavigation } from '@/Navigation/useNavigation';
import { createAppStore } from '@/Store/createAppStore';
import { VideoListItem } from './VideoListItem';

jest.mock('@/Navigation/useNavigation', () => ({ useNavigation: jest.fn() }));

const navigate = jest.fn();
const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockImplementation(() => {});
/**
 * Keeps only category and action, so the tests don't depend on labels or other parameters.
 */
const reported = () => trackEvent.mock.calls.map(([category, action]) => `${category} ${action}`);
/**
 * 61 seconds appear as `01:01`, the text by which a test finds the thumbnail.
 */
const video = { type: 'self_host_video', videoId: 'v', duration: 61 };

async function show(item: Partial<Parameters<typeof VideoListItem>[0]>) {
  // Clears the recorded calls but keeps the mock implementations, so a test can call `show` twice
  // and check each render separately.
  jest.clearAllMocks();
  jest.mocked(useNavigation).mockReturnValue({ navigate, back: jest.fn(), close: jest.fn() });
  const slices = [account, backend, i18n, navigation].flatMap((feature) => feature.slices ?? []);
  const store = createAppStore({ slices, sagas: [] });
  await render(
    <Provider store={store}>
      <VideoListItem video={{ ...video, title: '渡轮' }} canPlay {...item} />
    </Provider>,
  );
}

test('an episode opens on its own screen, without an ID only from its thumbnail', async () => {
  const ott = { isOtt: true, eventCategory: 'OttVideoList', categoryName: '夜航' };
  await show({ ...ott, video: { ...video, title: '渡轮', category: '港口' } });
  // A press on the title reports the tap and then stops, because this episode has no `articleId`.
  await fireEvent.press(screen.getByText('渡轮'));
  expect(navigate).not.toHaveBeenCalled();
  // A press on the thumbnail doesn't check the ID. It reports the tap and the start of the video,
  // then opens the episode, which explains two of the three events below.
  await fireEvent.press(screen.getByText('01:01'));
  expect(navigate.mock.calls).toEqual([
    ['VideoDetail', expect.objectContaining({ title: '夜航 | 港口', isSingleArticle: true })],
  ]);
  expect(reported()).toEqual([
    'video_category_list click',
    'video_category_list click',
    'PlayerV2 TapPlayer',
  ]);
});

test('an article opens with its list, if there is one', async () => {
  const articleVideo = { ...video, articleId: '7', title: '渡轮' };
  const listParams = { listType: 'hotArticle' };
  await show({ video: articleVideo, listParams, itemIndex: 2, eventCategory: 'HotArticleList' });
  await fireEvent.press(screen.getByText('渡轮'));
  expect(navigate).toHaveBeenCalledWith('ArticleDetail', {
    articleId: '7',
    listParams,
    itemIndex: 2,
  });
  expect(reported()).toEqual(['HotArticleListv2 TapInlineVideo_Text']);
  // Without `listParams` the article opens on its own, and without an event category the tap
  // reports nothing.
  await show({ video: articleVideo });
  await fireEvent.press(screen.getByText('渡轮'));
  expect(navigate).toHaveBeenCalledWith('ArticleDetail', { articleId: '7', isSingleArticle: true });
  expect(reported()).toEqual([]);
});

test('screen readers announce the title of a video in a photo story', async () => {
  await show({ video: { ...video, title: '渡轮', inPhotoStory: true } });
  // In a photo story only the media is rendered, with no title text beside it, so the title has to
  // be part of the button's label.
  screen.getByRole('button', { name: '播放视频 渡轮' });
});
