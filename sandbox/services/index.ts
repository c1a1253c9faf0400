import type { Service } from '../service.ts';
import { ads } from './ads.ts';
import { auth } from './auth.ts';
import { firebase } from './firebase.ts';
import { newsfeed } from './newsfeed.ts';
import { piwik } from './piwik.ts';
import { track } from './track.ts';

/** Every backend by its name in addresses: `/api/<NAME>/…`. */
export const services: Record<string, Service> = {
  ADS: ads,
  APP_API: () => [],
  AUTH_API: auth,
  FIREBASE: firebase,
  NEWSFEED_API: newsfeed,
  PIWIK: piwik,
  TRACK: track,
  VX_NEWSFEED_API: newsfeed,
};
