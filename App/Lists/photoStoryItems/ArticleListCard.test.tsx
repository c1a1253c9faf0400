/*
 * Checks badges, press targets and analytics events of the card in its three layouts, and then how
 * it treats a video without a usable duration. Tracker is replaced by a spy, so the tests read the
 * events from its calls.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Tracker } from '@/Analytics/Tracker';
import { VideoIcon } from '@/Components/Images/Badges';
import { ArticleListCard } from './ArticleListCard';

/**
 * One more image than the three-image layout shows.
 */
const uris = ['a', 'b', 'c', 'd'].map((name) => `https://vornix.localhost/${name}.webp`);

afterEach(() => jest.restoreAllMocks());

// Each row holds the layout, the badge props, the expected badge text and the start of the
// expected action names. In the last row, the duration has to win over the plain video icon.
test.each([
  ['bigImage', { showImageCountBadge: true, totalImageCount: 12 }, '12图', 'TapArticleBigImage'],
  ['threeImage', { video: { duration: 125 } }, '02:05', 'TapArticleThreeImages'],
  ['rightImage', { video: { duration: 61 }, hasVideo: true }, '01:01', 'TapArticleLeftImage'],
])(
  '%s: the image has a badge, and taps report their target',
  async (displayMode, badgeProps, badge, action) => {
    const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockImplementation(() => {});
    const onPress = jest.fn();
    const card = { displayMode, title: '山里来信', onPress, ...badgeProps };
    const { rerender } = await render(
      <ArticleListCard {...card} imageUris={uris} gaCategory="Issue" />,
    );
    // The badge lies inside the image, so pressing it triggers the image's handler.
    await fireEvent.press(screen.getByText(badge));
    await fireEvent.press(screen.getByText('山里来信'));
    expect(onPress.mock.calls).toEqual([['Image'], ['Text']]);
    expect(trackEvent.mock.calls).toEqual([
      ['Issue', `${action}_Image`],
      ['Issue', `${action}_Text`],
    ]);

    // Two things change at once: there are only two images, and gaCategory is gone.
    await rerender(<ArticleListCard {...card} imageUris={uris.slice(0, 2)} />);
    // The three-image layout puts its badge on the third image, so with two images it disappears.
    // The other layouts keep theirs.
    expect(screen.queryByText(badge) === null).toBe(displayMode === 'threeImage');
    await fireEvent.press(screen.getByText('山里来信'));
    // Still the two events from before, as the last press had no category.
    expect(trackEvent).toHaveBeenCalledTimes(2);
  },
);

test('a live video shows no duration', async () => {
  // A negative duration stands for a live video: the icon stays, but no digits may appear.
  const video = { duration: -1 };
  await render(
    <>
      <ArticleListCard title="山里来信" video={video} onPress={() => {}} />
      <VideoIcon video={video} />
    </>,
  );
  expect(screen.queryByText(/\d/)).toBeNull();
});
