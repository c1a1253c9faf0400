import type { PageSource } from '@/Platform/WebPage/webPage';
import { createHtmlPage } from '@/Web';
import { pauseYouTubeInBackground } from './pauseYouTubeInBackground';
import { makeYouTubeVideoUrlForAndroid } from './youTube';

const fill = '<style>html, body { height: 100%; margin: 0; background: black; }</style>';

/** YouTube only plays for apps that identify themselves, which the URL of the page around the player does. */
export const getYouTubePage = (videoId: string): PageSource =>
  createHtmlPage(pauseYouTubeInBackground(fill + makeYouTubeVideoUrlForAndroid(videoId)));
