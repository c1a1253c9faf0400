/** Image sizes of the server. `W…` are widths that the server scales on demand. */
export const MediaSizes = {
  LARGE: 'large',
  MEDIUM: 'medium',
  XSMALL: 'xsmall',
  W320: 'w320',
  W640: 'w640',
  W800: 'w800',
} as const;

export type MediaSize = (typeof MediaSizes)[keyof typeof MediaSizes];
