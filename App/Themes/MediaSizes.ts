/** Sizes in which the publisher offers its pictures; the W ones are widths made on request. */
export const MediaSizes = {
  LARGE: 'large',
  MEDIUM: 'medium',
  XSMALL: 'xsmall',
  W320: 'w320',
  W640: 'w640',
  W800: 'w800',
} as const;

export type MediaSize = (typeof MediaSizes)[keyof typeof MediaSizes];
