/** Returns the URL of the YouTube player. The video starts immediately and plays inline. */
export const getYouTubeEmbedUrl = (videoId: string) =>
  `https://www.youtube.com/embed/${encodeURIComponent(videoId)}?rel=0&autohide=1&showinfo=0&autoplay=1&playsinline=1`;

export const makeYouTubeVideoUrlForAndroid = (videoId: string) =>
  `<iframe width="100%" height="100%" frameborder="0" src="${getYouTubeEmbedUrl(videoId).replaceAll('&', '&amp;')}" allowfullscreen></iframe>`;

export const makeYouTubePreviewImageUrl = (videoId: string) =>
  `https://img.youtube.com/vi/${encodeURIComponent(videoId)}/0.jpg`;
