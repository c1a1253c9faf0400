import type { GalleryAd } from '@/Ads/galleryAds';
import type { Media } from '@/Components/Images/MediaHelpers';
import type { Article, Video } from '@/News';

export type ViewerPage =
  | {
      kind: 'image';
      image: Media;
      /** Crops the image to 16:9 at the full screen width. Otherwise the whole image is visible. */
      isCropped?: boolean;
      /** The image size to show until the full image has loaded. The previous screen has already loaded this size. */
      placeholderSize?: 'large' | 'small';
      /** Whether the image failed to load. The thumbnail grid hides such images. */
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
  /** Options for a caption panel that the user can drag up. Without `panel`, the caption has a button to expand it. */
  panel?: PanelOptions;
};

export type PagePosition = { number: number; total: number };

export type PanelOptions = {
  /** The height of the panel until the user drags it up. */
  collapsedHeight: number;
  /** Limits the background to the height of the text, so that the image above stays visible and touchable. */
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
