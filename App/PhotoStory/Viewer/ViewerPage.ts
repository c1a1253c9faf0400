import type { GalleryAd } from '@/Ads/galleryAds';
import type { Media } from '@/Components/Images/MediaHelpers';
import type { Article, Video } from '@/News';

export type ViewerPage =
  | {
      kind: 'image';
      image: Media;
      /** Crops the image to 16:9 at the full screen width. Otherwise the whole image is visible. */
      isCropped?: boolean;
      /** The size in which the previous screen has already loaded the image. Shown until the full image has loaded. */
      placeholderSize?: 'large' | 'small';
      /** The image could not be loaded, so the thumbnail grid leaves it out. */
      hasLoadError?: boolean;
      caption?: Caption;
    }
  | { kind: 'video'; video: Video; caption?: Caption }
  | {
      kind: 'ad';
      ad: GalleryAd;
      /** Shows buttons for the previous and the next page. */
      hasArrows?: boolean;
    }
  | {
      kind: 'related';
      articles: readonly Article[];
      /** The route that opens related photo stories. */
      storyRoute?: 'PhotoStory' | 'PhotoStoryV2';
    };

export type PageOf<Kind extends ViewerPage['kind']> = Extract<ViewerPage, { kind: Kind }>;

export type Caption = {
  /** The number of the image and the total, shown as "3/10". */
  position?: PagePosition;
  title?: string;
  text?: string;
  /** Shows the caption on a panel that the user drags up. Without `panel`, a button expands the caption. */
  panel?: PanelOptions;
};

export type PagePosition = { number: number; total: number };

export type PanelOptions = {
  /** The height of the panel until the user drags it up. */
  collapsedHeight: number;
  /** Makes the background only as high as the text. The image above it stays visible and touchable. */
  shrinksToText?: boolean;
  authors?: readonly string[];
  publishTime?: number | null;
  lastModifyTime?: number | null;
};

/** The panel options for issues and old photo stories, which show all captions on panels. */
export const defaultPanel: PanelOptions = { collapsedHeight: 265, shrinksToText: true };

/** Returns the ID of the image or video on a page. */
export function getMediaId(page: ViewerPage | undefined): string | undefined {
  if (page?.kind === 'image') return page.image.media_id;
  return page?.kind === 'video' ? page.video.videoId : undefined;
}
