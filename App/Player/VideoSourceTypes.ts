/** Where a video is hosted. */
export const VideoSourceTypes = {
  YOUTUBE: 'youtube',
  ZABROVIDEO: 'self_host_video',
  VIDEO: 'video',
} as const;
