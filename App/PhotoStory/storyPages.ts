/*
 * Turns an article made of blocks into the list of pages for the viewer. The first page comes from
 * the article's own fields, the others from its blocks in order, and a related page closes the
 * list. Ads are mixed in next, and numbering runs last because it counts them. `findPageIndex`
 * searches the finished list, so its result already includes the ad pages.
 */
import { mixAds } from '@/Ads/galleryAds';
import type { ArticleDetail } from '@/Article';
import type { AdSlot } from '@/Backend/DefaultAdConfig';
import type { Block } from '@/Blocks';
import { isPhotoStory } from '@/News';
import { Metrics } from '@/Themes/Metrics';
import type { ViewerPage } from './Viewer/ViewerPage';

/** The height of the caption panel on a screen that is 667 points high. */
const PANEL_HEIGHT = 200;

/** Creates pages for all images and videos of an article, in their order, with ad pages between them. */
export function createStoryPages(article: ArticleDetail, slot?: AdSlot): readonly ViewerPage[] {
  const { blocks, blockAd, relatedArticles } = article;
  const media = [
    ...createFirstPage(article),
    ...(blocks ?? []).flatMap((block) => (block ? createBlockPages(block) : [])),
  ];
  // The related page joins before the ads are mixed in, so `mixAds` receives it as part of the
  // list.
  const pages: ViewerPage[] =
    relatedArticles.length > 0 ? [...media, { kind: 'related', articles: relatedArticles }] : media;
  const mixed = mixAds(pages, blockAd ? undefined : slot).map(
    (page): ViewerPage => ('kind' in page ? page : { kind: 'ad', ad: page }),
  );
  // Ads count here, unlike in the old format: image, ad, image, related gives a total of 3, and
  // the second image is 3/3. The related page is left out, so it must stay behind the numbered
  // pages.
  const total = mixed.filter(({ kind }) => kind !== 'related').length;
  return mixed.map((page, index) =>
    page.kind === 'image' || page.kind === 'video'
      ? { ...page, caption: { ...page.caption, position: { number: index + 1, total } } }
      : page,
  );
}

/** Returns the index of the page that shows this image, or 0 if no page shows the image. */
export const findPageIndex = (pages: readonly ViewerPage[], mediaId: string | number = 0) =>
  Math.max(
    0,
    pages.findIndex((page) => page.kind === 'image' && page.image.media_id === String(mediaId)),
  );

function createFirstPage(article: ArticleDetail): ViewerPage[] {
  const { title, teaser, mainImage, originalImage, video } = article;
  const hasVideoOnTop = article.detailPageTopDisplay === 'video';
  if (isPhotoStory(article)) {
    const image = originalImage ?? mainImage;
    const text = teaser.join('\n\n');
    // If the video is missing despite the flag, the image is used. `||` rather than `??` matters
    // for the text, as a story without a teaser gives an empty string.
    return hasVideoOnTop && video
      ? [{ kind: 'video', video, caption: { title, text } }]
      : [{ kind: 'image', image, caption: { title, text: text || image.caption } }];
  }
  // An article may have no first page at all: the main image is skipped if a video is on top or
  // the image has no URL.
  if (hasVideoOnTop || !mainImage.cdnUrl) return [];
  // The height grows with the screen: on a screen 800 points high, 200 * 800 / 667 gives about
  // 240.
  const panel = {
    collapsedHeight: (PANEL_HEIGHT * Metrics.screenHeight) / 667,
    authors: article.authors.map(({ publishName }) => publishName),
    publishTime: article.publishTime,
    lastModifyTime: article.lastModifyTime,
  };
  const caption = { title, text: mainImage.caption, panel };
  return [{ kind: 'image', image: mainImage, isCropped: true, caption }];
}

function createBlockPages(block: Block): ViewerPage[] {
  switch (block.blockType) {
    case 'image':
    case 'imgtxt':
    case 'txtimg': {
      // Text blocks with an image field may have no usable image, so they can yield no page.
      const { image } = block.content;
      return image ? [{ kind: 'image', image, caption: { text: image.caption } }] : [];
    }
    case 'gallery':
      return block.content.images.map((image) => ({
        kind: 'image',
        image,
        placeholderSize: 'small',
        caption: { text: image.caption },
      }));
    case 'youtube':
    case 'video':
    case 'brightcove':
    case 'self_host_video':
      return [{ kind: 'video', video: block.content, caption: { text: block.content.caption } }];
    // Text and other block types yield no page, so a new media block needs a case above to appear
    // in the viewer.
    default:
      return [];
  }
}
