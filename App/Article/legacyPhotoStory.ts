import { fields, optional, type Parser, record, text, unchecked } from '@/Backend/parsers';
import type { Media } from '@/Components/Images/MediaHelpers';
import { parseMedia } from '@/Components/Images/parseMedia';
import { type Article, parseArticle, parseVideo, type Video } from '@/News';

/*
 * Photo stories from before articles had blocks.
 */

/** A picture, or a film in its place. */
type LegacyPhoto = { image: Media; video: Video | null };

const parseFields = fields({
  type: optional(text, ''),
  extra_content: optional(record(unchecked), {}),
});

export const parseLegacyPhoto: Parser<LegacyPhoto> = (value) => {
  const { type, extra_content } = parseFields(value);
  const isVideo = type === 'video' || type === 'self_host_video';
  return {
    image: parseMedia(value),
    video: isVideo ? parseVideo({ type, ...extra_content }) : null,
  };
};

/** What such a story names to read next. Fields that have their new names already come first. */
export const parseLegacySummary: Parser<Article> = (value) => {
  const known = record(unchecked)(value);
  return parseArticle({
    ...known,
    articleId: known.articleId || known.article_id,
    contentType: known.contentType || known.app_content_type,
    mainImage: known.mainImage || known.main_image,
    publishTime: known.publishTime || known.publish_start_ts,
    isSponsored: known.isSponsored || known.is_sponsor,
    isFeatured: known.isFeatured || known.is_feature,
    mainCategory: known.mainCategory || known.main_category,
  });
};
