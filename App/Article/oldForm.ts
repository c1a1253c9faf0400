import { anything, fields, optional, type Read, record, text } from '@/Backend/read';
import type { Media } from '@/Components/Pictures/MediaHelpers';
import { readMedia } from '@/Components/Pictures/readMedia';
import { type Article, readArticle, readVideo, type Video } from '@/News';

/*
 * Photo stories from before articles had blocks.
 */

/** A picture, or a film in its place. */
type OldPhoto = { picture: Media; film: Video | null };

const readFields = fields({
  type: optional(text, ''),
  extra_content: optional(record(anything), {}),
});

export const readOldPhoto: Read<OldPhoto> = (value) => {
  const { type, extra_content } = readFields(value);
  const isFilm = type === 'video' || type === 'self_host_video';
  return {
    picture: readMedia(value),
    film: isFilm ? readVideo({ type, ...extra_content }) : null,
  };
};

/** What such a story names to read next. Fields that have their new names already come first. */
export const readOldSummary: Read<Article> = (value) => {
  const known = record(anything)(value);
  return readArticle({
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
