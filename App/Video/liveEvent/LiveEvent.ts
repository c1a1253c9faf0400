import { fields, number, optional, ParseError, type Parser, text } from '@/Backend/parsers';

const optionalText = optional(text, '');
/** Parses a Unix time in seconds; 0 if unknown. */
const time = optional(number, 0);

const parseFields = fields({
  liveEventId: optionalText,
  mainCategory: optionalText,
  title: optionalText,
  shareLink: optionalText,
  /** HTML. */
  description: optionalText,
  /** The text that guests see instead of the broadcast. */
  loginMessage: optionalText,
  serverTime: time,
  startTime: time,
  endTime: time,
  block: optional(
    fields({
      /** "self_host_video" during a broadcast. For other values, the app shows an image. */
      type: optionalText,
      image: optional(fields({ path: optionalText }), null),
      video: optional(fields({ videoId: optionalText, thumbnail: optionalText }), null),
      caption: optionalText,
    }),
    null,
  ),
});

export type LiveEvent = Parser.Output<typeof parseFields>;

/** Parses a live event. Throws if the response contains errors, as the server sends errors with a success status. */
export const parseLiveEvent: Parser<LiveEvent> = (value) => {
  if (Object(value).errors) throw new ParseError('contains errors');
  return parseFields(value);
};
