import type { PageSource } from '@/Platform/WebPage/webPage';
import { createHtmlPage } from '@/Web';
import { pauseYouTubeInBackground } from './pauseYouTubeInBackground';
import { makeYouTubeVideoUrlForAndroid } from './youTube';

const fill = '<style>html, body { height: 100%; margin: 0; background: black; }</style>';

/** YouTube plays nothing for an app that does not say which one it is: here by the page around its frame. */
export const getYouTubePage = (videoId: string): PageSource =>
  createHtmlPage(pauseYouTubeInBackground(fill + makeYouTubeVideoUrlForAndroid(videoId)));
