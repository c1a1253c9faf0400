/*
 * Chooses the component for one page by its `kind` and hands it the props that this kind uses.
 * Images and videos are followed by their caption, which shares one visibility flag. The props
 * left over in `zoomProps` go to images alone, and `onMovePage` goes to ads alone.
 */
import { AdPage } from './AdPage';
import { CaptionPanel } from './CaptionPanel';
import { CollapsibleCaption } from './CollapsibleCaption';
import { ImagePage } from './ImagePage';
import { RelatedPage } from './RelatedPage';
import { VideoPage } from './VideoPage';
import type { Caption, ViewerPage } from './ViewerPage';
import type { ViewerProps } from './viewerProps';
import type { ZoomViewProps } from './ZoomView';
import type { Size } from './zoom';

type Props = Omit<ZoomViewProps, 'layout' | 'children'> &
  Pick<ViewerProps, 'adTargeting' | 'onBackToListing'> & {
    page: ViewerPage;
    viewport: Size;
    /** Whether this is the current page of the focused screen. */
    isFocused: boolean;
    isCaptionVisible: boolean;
    /** Moves forward by `offset` pages, or back if it is negative. */
    onMovePage: (offset: number) => void;
  };

/** A page of the viewer: an image, a video, an ad or related articles. */
export function PageView({
  page,
  viewport,
  isFocused,
  isCaptionVisible,
  adTargeting,
  onMovePage,
  onBackToListing,
  ...zoomProps
}: Props) {
  // Checking `kind` also narrows the type of `page` in each case. There is no default, so a new
  // kind needs its own case, or the function returns undefined.
  switch (page.kind) {
    case 'image':
      return (
        <>
          <ImagePage page={page} viewport={viewport} {...zoomProps} />
          <PageCaption caption={page.caption} isVisible={isCaptionVisible} />
        </>
      );
    case 'video':
      return (
        <>
          <VideoPage page={page} adTargeting={adTargeting} isFocused={isFocused} />
          <PageCaption caption={page.caption} isVisible={isCaptionVisible} />
        </>
      );
    case 'ad':
      return (
        <AdPage
          page={page}
          adTargeting={adTargeting}
          isFocused={isFocused}
          onMovePage={onMovePage}
        />
      );
    case 'related':
      return <RelatedPage page={page} onBackToListing={onBackToListing} />;
  }
}

function PageCaption({ caption, isVisible }: { caption?: Caption; isVisible: boolean }) {
  if (!caption) return null;
  // The presence of `panel` decides, not its contents: a caption with `defaultPanel` gets the
  // panel, and one with just `title` and `text` gets the collapsible form.
  return caption.panel ? (
    <CaptionPanel caption={caption} panel={caption.panel} isVisible={isVisible} />
  ) : (
    <CollapsibleCaption caption={caption} isVisible={isVisible} />
  );
}
