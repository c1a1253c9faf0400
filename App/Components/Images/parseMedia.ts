import { fields, id, number, optional, type Parser, text } from '@/Backend/parsers';
import { convertNewsfeedMediaResp, type Media } from './MediaHelpers';

const optionalId = optional(id, undefined);
const optionalText = optional(text, undefined);
const optionalNumber = optional(number, undefined);

const parseFields = fields({
  mediaId: optionalId,
  originalWidth: optionalNumber,
  originalHeight: optionalNumber,
  caption: optionalText,
  cdnUrl: optionalText,
  // Some images already have the app's own format, which has these fields.
  media_id: optionalId,
  width: optionalNumber,
  height: optionalNumber,
  path_large: optionalText,
  path_medium: optionalText,
  path_xsmall: optionalText,
});

const emptyMedia: Media = {};

/**
 * Parses an image of the newsfeed API. Returns an empty object for an invalid image, so that the app shows a
 * placeholder.
 */
export const parseMedia: Parser<Media> = optional(
  (value) => convertNewsfeedMediaResp(parseFields(value)),
  emptyMedia,
);
