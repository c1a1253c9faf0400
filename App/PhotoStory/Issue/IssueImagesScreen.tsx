import { useEffect, useMemo } from 'react';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { pageOfMedia } from '../storyPages';
import { Viewer } from '../Viewer/Viewer';
import { lowPanel, type ViewerPage } from '../Viewer/ViewerPage';
import type { ViewerStep } from '../Viewer/viewerProps';
import { usePictureSizes } from './useImageSizes';

const screens: Partial<Record<ViewerStep, string>> = {
  openGrid: ScreenNames.GRID_VIEW,
  leaveGrid: ScreenNames.PHOTO_VIEW,
  pick: ScreenNames.PHOTO_VIEW,
};

/** Pictures of an issue, from the one that was tapped. */
export function IssuePicturesScreen() {
  const { key, params } = useScreen<'PhotoStoryForIssue'>();
  const { back } = useNavigation();
  const { medias = [], mediaId } = params ?? {};
  const pictures = usePictureSizes(medias);
  const pages = useMemo(
    () =>
      pictures.map(
        ({ isLost, ...picture }, at): ViewerPage => ({
          kind: 'picture',
          picture,
          isLost,
          seen: 'small',
          words: {
            text: picture.caption,
            place: pictures.length > 1 ? { number: at + 1, total: pictures.length } : undefined,
            panel: lowPanel,
          },
        }),
      ),
    [pictures],
  );
  useEffect(() => Tracker.trackScreenView(ScreenNames.ISSUE_PHOTO_STORY), []);
  return (
    <Viewer
      pages={pages}
      startPage={pageOfMedia(pages, mediaId)}
      onStep={(step) => Tracker.trackScreenView(screens[step] ?? '')}
      onClose={() => back(key)}
    />
  );
}
