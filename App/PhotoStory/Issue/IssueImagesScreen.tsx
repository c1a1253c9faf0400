/*
 * Turns the images from the route parameters into viewer pages and opens the viewer at the
 * requested one. Viewer events are translated into screen views for analytics.
 */
import { useEffect, useMemo } from 'react';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { findPageIndex } from '../storyPages';
import { MediaViewer } from '../Viewer/MediaViewer';
import { defaultPanel, type ViewerPage } from '../Viewer/ViewerPage';
import type { ViewerEvent } from '../Viewer/viewerProps';
import { useImageSizes } from './useImageSizes';

/**
 * Closing the grid and picking a thumbnail both lead back to a single photo, so they share a name.
 */
const screenNames: Partial<Record<ViewerEvent, string>> = {
  openGrid: ScreenNames.GRID_VIEW,
  closeGrid: ScreenNames.PHOTO_VIEW,
  selectThumbnail: ScreenNames.PHOTO_VIEW,
};

/** The images of an issue, full screen. */
export function IssueImagesScreen() {
  const { key, params } = useScreen<'PhotoStoryForIssue'>();
  const { back } = useNavigation();
  const { medias = [], mediaId } = params ?? {};
  const images = useImageSizes(medias);
  // hasLoadError is split off because it belongs to the page, not to the image. Positions count
  // from 1: the second of three images gets number 2 and total 3. A single image gets no position.
  const pages = useMemo(
    () =>
      images.map(
        ({ hasLoadError, ...image }, index): ViewerPage => ({
          kind: 'image',
          image,
          hasLoadError,
          placeholderSize: 'small',
          caption: {
            text: image.caption,
            position: images.length > 1 ? { number: index + 1, total: images.length } : undefined,
            panel: defaultPanel,
          },
        }),
      ),
    [images],
  );
  // The empty dependency list ties this view to mounting, so paging through the images doesn't
  // repeat it.
  useEffect(() => Tracker.trackScreenView(ScreenNames.ISSUE_PHOTO_STORY), []);
  return (
    <MediaViewer
      pages={pages}
      initialPage={findPageIndex(pages, mediaId)}
      onEvent={(event) => Tracker.trackScreenView(screenNames[event] ?? '')}
      onClose={() => back(key)}
    />
  );
}
