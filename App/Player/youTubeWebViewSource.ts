import type { PageSource } from '@/Platform/WebPage/webPage';
import { createHtmlPage } from '@/Web';
import { addBackgroundPauseScript } from './addBackgroundPauseScript';
import { makeYouTubeVideoUrlForAndroid } from './youTube';

const fill = '<style>html, body { height: 100%; margin: 0; background: black; }</style>';

/** Returns a web page that contains the player. The page's URL identifies the app, as YouTube requires. */
export const getYouTubeWebViewSource = (videoId: string): PageSource =>
  createHtmlPage(addBackgroundPauseScript(fill + makeYouTubeVideoUrlForAndroid(videoId)));
