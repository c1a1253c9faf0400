import type { PageSource } from '@/Platform/WebPage/webPage';
import { madePage } from '@/Web';
import { silentAtRest } from './silentAtRest';
import { makeYouTubeVideoUrlForAndroid } from './youTube';

const fill = '<style>html, body { height: 100%; margin: 0; background: black; }</style>';

/** YouTube plays nothing for an app that does not say which one it is: here by the page around its frame. */
export const youTubePage = (videoId: string): PageSource =>
  madePage(silentAtRest(fill + makeYouTubeVideoUrlForAndroid(videoId)));
