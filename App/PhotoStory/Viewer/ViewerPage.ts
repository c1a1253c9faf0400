import type { GalleryAd } from '@/Ads/galleryAds';
import type { Media } from '@/Components/Images/MediaHelpers';
import type { Article, Video } from '@/News';

/** One page of the viewer. */
export type ViewerPage =
  | {
      kind: 'picture';
      picture: Media;
      /** As wide as the screen and cut to 16:9; else the whole picture. */
      isCut?: boolean;
      /** The version that the reader has seen before, and sees until the large one is there. */
      seen?: 'large' | 'small';
      /** It cannot be loaded, and has no thumbnail. */
      isLost?: boolean;
      words?: Words;
    }
  | { kind: 'film'; video: Video; words?: Words }
  /** Each entry is an ad of its own. */
  | {
      kind: 'ad';
      ad: GalleryAd;
      /** Arrows at its sides lead to the pages around it. */
      hasArrows?: boolean;
    }
  | {
      kind: 'related';
      articles: readonly Article[];
      /** Shows those that are photo stories too. */
      storyRoute?: 'PhotoStory' | 'PhotoStoryV2';
    };

export type PageOf<Kind extends ViewerPage['kind']> = Extract<ViewerPage, { kind: Kind }>;

/** What is told over a picture or a film. */
export type Words = {
  /** "3/10"; not told when left out. */
  place?: Place;
  title?: string;
  text?: string;
  /** With it, a panel that a finger draws up; without it, three lines that unfold. */
  panel?: Panel;
};

export type Place = { number: number; total: number };

export type Panel = {
  /** So many points of it are seen at first. */
  height: number;
  /** What the text leaves free of it shows the picture, and takes no touches. */
  isAsHighAsText?: boolean;
  authors?: readonly string[];
  publishTime?: number | null;
  lastModifyTime?: number | null;
};

/** Where all the words are told on panels. */
export const lowPanel: Panel = { height: 265, isAsHighAsText: true };

/** What names a page in reports. */
export function mediaIdOf(page: ViewerPage | undefined): string | undefined {
  if (page?.kind === 'picture') return page.picture.media_id;
  return page?.kind === 'film' ? page.video.videoId : undefined;
}
