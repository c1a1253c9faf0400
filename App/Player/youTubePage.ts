import type { PageSource } from '@/Platform/WebPage/webPage';
import { createHtmlPage } from '@/Web';
import { pauseYouTubeInBackground } from './pauseYouTubeInBackground';
import { makeYouTubeVideoUrlForAndroid } from './youTube';

const fill = '<style>html, body { height: 100%; margin: 0; background: black; }</style>';

/** Embeds the player in a page whose URL identifies the app, otherwise YouTube refuses to play the video. */
export const getYouTubePage = (videoId: string): PageSource =>
  createHtmlPage(pauseYouTubeInBackground(fill + makeYouTubeVideoUrlForAndroid(videoId)));
