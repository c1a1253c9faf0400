import { AdPage } from './AdPage';
import { CaptionPanel } from './CaptionPanel';
import { FoldedCaption } from './CollapsibleCaption';
import { PicturePage } from './ImagePage';
import { RelatedPage } from './RelatedPage';
import { FilmPage } from './VideoPage';
import type { ViewerPage, Words } from './ViewerPage';
import type { ViewerProps } from './viewerProps';
import type { ZoomViewProps } from './ZoomView';
import type { Size } from './zoom';

type Props = Omit<ZoomViewProps, 'framed' | 'children'> &
  Pick<ViewerProps, 'adFacts' | 'onBackToListing'> & {
    page: ViewerPage;
    frame: Size;
    /** The reader looks at the page, and no other screen lies over it. */
    isSeen: boolean;
    areWordsShown: boolean;
    /** Leads so many pages on. */
    onTurn: (pages: number) => void;
  };

/** One page of any kind. */
export function PageView({
  page,
  frame,
  isSeen,
  areWordsShown,
  adFacts,
  onTurn,
  onBackToListing,
  ...zoom
}: Props) {
  switch (page.kind) {
    case 'picture':
      return (
        <>
          <PicturePage page={page} frame={frame} {...zoom} />
          <Caption words={page.words} isShown={areWordsShown} />
        </>
      );
    case 'film':
      return (
        <>
          <FilmPage page={page} facts={adFacts} isSeen={isSeen} />
          <Caption words={page.words} isShown={areWordsShown} />
        </>
      );
    case 'ad':
      return <AdPage page={page} facts={adFacts} isSeen={isSeen} onTurn={onTurn} />;
    case 'related':
      return <RelatedPage page={page} onBackToListing={onBackToListing} />;
  }
}

function Caption({ words, isShown }: { words?: Words; isShown: boolean }) {
  if (!words) return null;
  return words.panel ? (
    <CaptionPanel words={words} panel={words.panel} isShown={isShown} />
  ) : (
    <FoldedCaption words={words} isShown={isShown} />
  );
}
