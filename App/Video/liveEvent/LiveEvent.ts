import { fields, number, optional, ParseError, type Parser, text } from '@/Backend/parsers';

const maybeText = optional(text, '');
/** In seconds since 1970; 0 for none. */
const time = optional(number, 0);

const parseFields = fields({
  liveEventId: maybeText,
  mainCategory: maybeText,
  title: maybeText,
  shareLink: maybeText,
  /** HTML. */
  description: maybeText,
  /** What readers see in place of the broadcast until they have signed in. */
  loginMessage: maybeText,
  serverTime: time,
  startTime: time,
  endTime: time,
  block: optional(
    fields({
      /** "self_host_video" while there is a broadcast; anything else is a picture. */
      type: maybeText,
      image: optional(fields({ path: maybeText }), null),
      video: optional(fields({ videoId: maybeText, thumbnail: maybeText }), null),
      caption: maybeText,
    }),
    null,
  ),
});

export type LiveEvent = Parser.Output<typeof parseFields>;

/** A broadcast of the publisher. */
export const parseLiveEvent: Parser<LiveEvent> = (value) => {
  if (Object(value).errors) throw new ParseError('names errors');
  return parseFields(value);
};
