import { fields, id, number, optional, type Parser, text } from '@/Backend/parsers';
import { convertNewsfeedMediaResp, type Media } from './MediaHelpers';

const maybeId = optional(id, undefined);
const maybeText = optional(text, undefined);
const maybeNumber = optional(number, undefined);

const readFields = fields({
  mediaId: maybeId,
  originalWidth: maybeNumber,
  originalHeight: maybeNumber,
  caption: maybeText,
  cdnUrl: maybeText,
  // Some pictures come in the app's own form already.
  media_id: maybeId,
  width: maybeNumber,
  height: maybeNumber,
  path_large: maybeText,
  path_medium: maybeText,
  path_xsmall: maybeText,
});

const noPicture: Media = {};

/** A picture of the newsfeed. What cannot be read is drawn as a placeholder. */
export const parseMedia: Parser<Media> = optional(
  (value) => convertNewsfeedMediaResp(readFields(value)),
  noPicture,
);
