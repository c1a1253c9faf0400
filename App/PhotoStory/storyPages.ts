import { mixAds } from '@/Ads/galleryAds';
import type { ArticleDetail } from '@/Article';
import type { AdSlot } from '@/Backend/DefaultAdConfig';
import type { Block } from '@/Blocks';
import { isPhotoStory } from '@/News';
import { Metrics } from '@/Themes/Metrics';
import type { ViewerPage } from './Viewer/ViewerPage';

/** Of a phone 667 points high. */
const PANEL_HEIGHT = 200;

/** All pictures and films of an article in the order in which they stand there, with ads between them. */
export function storyPages(article: ArticleDetail, slot?: AdSlot): readonly ViewerPage[] {
  const { blocks, blockAd, relatedArticles } = article;
  const media = [
    ...firstPage(article),
    ...(blocks ?? []).flatMap((block) => (block ? pagesOfBlock(block) : [])),
  ];
  const pages: ViewerPage[] =
    relatedArticles.length > 0 ? [...media, { kind: 'related', articles: relatedArticles }] : media;
  const mixed = mixAds(pages, blockAd ? undefined : slot).map(
    (page): ViewerPage => ('kind' in page ? page : { kind: 'ad', ad: page }),
  );
  const total = mixed.filter(({ kind }) => kind !== 'related').length;
  return mixed.map((page, at) =>
    page.kind === 'picture' || page.kind === 'film'
      ? { ...page, words: { ...page.words, place: { number: at + 1, total } } }
      : page,
  );
}

/** The page that shows this picture; the first one when none does. */
export const pageOfMedia = (pages: readonly ViewerPage[], mediaId: string | number = 0) =>
  Math.max(
    0,
    pages.findIndex((page) => page.kind === 'picture' && page.picture.media_id === String(mediaId)),
  );

function firstPage(article: ArticleDetail): ViewerPage[] {
  const { title, teaser, mainImage, originalImage, video } = article;
  const isTopFilm = article.detailPageTopDisplay === 'video';
  if (isPhotoStory(article)) {
    const picture = originalImage ?? mainImage;
    const text = teaser.join('\n\n');
    return isTopFilm && video
      ? [{ kind: 'film', video, words: { title, text } }]
      : [{ kind: 'picture', picture, words: { title, text: text || picture.caption } }];
  }
  if (isTopFilm || !mainImage.cdnUrl) return [];
  const panel = {
    height: (PANEL_HEIGHT * Metrics.screenHeight) / 667,
    authors: article.authors.map(({ publishName }) => publishName),
    publishTime: article.publishTime,
    lastModifyTime: article.lastModifyTime,
  };
  const words = { title, text: mainImage.caption, panel };
  return [{ kind: 'picture', picture: mainImage, isCut: true, words }];
}

function pagesOfBlock(block: Block): ViewerPage[] {
  switch (block.blockType) {
    case 'image':
    case 'imgtxt':
    case 'txtimg': {
      const { image } = block.content;
      return image ? [{ kind: 'picture', picture: image, words: { text: image.caption } }] : [];
    }
    case 'gallery':
      return block.content.images.map((picture) => ({
        kind: 'picture',
        picture,
        seen: 'small',
        words: { text: picture.caption },
      }));
    case 'youtube':
    case 'video':
    case 'brightcove':
    case 'self_host_video':
      return [{ kind: 'film', video: block.content, words: { text: block.content.caption } }];
    default:
      return [];
  }
}
