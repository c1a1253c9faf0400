import { fields, optional, type Parser, record, text, unchecked } from '@/Backend/parsers';
import type { Media } from '@/Components/Images/MediaHelpers';
import { parseMedia } from '@/Components/Images/parseMedia';
import { type Article, parseArticle, parseVideo, type Video } from '@/News';

/*
 * Parsers for photo stories in the old format, which has no `blocks`.
 */

/** A photo of a story. If `video` is set, the story shows the video instead of the image. */
type OldPhoto = { image: Media; video: Video | null };

const parseFields = fields({
  type: optional(text, ''),
  extra_content: optional(record(unchecked), {}),
});

export const parseOldPhoto: Parser<OldPhoto> = (value) => {
  const { type, extra_content } = parseFields(value);
  const isVideo = type === 'video' || type === 'self_host_video';
  return {
    image: parseMedia(value),
    video: isVideo ? parseVideo({ type, ...extra_content }) : null,
  };
};

/** Parses an article with old field names. If a field is present under both names, the new name takes precedence. */
export const parseOldSummary: Parser<Article> = (value) => {
  const summary = record(unchecked)(value);
  return parseArticle({
    ...summary,
    articleId: summary.articleId || summary.article_id,
    contentType: summary.contentType || summary.app_content_type,
    mainImage: summary.mainImage || summary.main_image,
    publishTime: summary.publishTime || summary.publish_start_ts,
    isSponsored: summary.isSponsored || summary.is_sponsor,
    isFeatured: summary.isFeatured || summary.is_feature,
    mainCategory: summary.mainCategory || summary.main_category,
  });
};
