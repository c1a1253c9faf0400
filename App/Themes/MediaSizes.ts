/** Image sizes that the server supports. `W640` is an image that is 640 pixels wide. */
export const MediaSizes = {
  LARGE: 'large',
  MEDIUM: 'medium',
  XSMALL: 'xsmall',
  W320: 'w320',
  W640: 'w640',
  W800: 'w800',
} as const;

export type MediaSize = (typeof MediaSizes)[keyof typeof MediaSizes];
