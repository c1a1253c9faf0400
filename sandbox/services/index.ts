import type { Service } from '../service.ts';
import { ads } from './ads.ts';
import { auth } from './auth.ts';
import { comments } from './comments.ts';
import { firebase } from './firebase.ts';
import { vxk } from './guestColumn.ts';
import { hotCommentList, hotCommentReplies } from './hotComments.ts';
import { vxProfile } from './member.ts';
import { newsfeed } from './newsfeed.ts';
import { piwik } from './piwik.ts';
import { track } from './track.ts';

/** Every backend by its name in addresses: `/api/<NAME>/…`. */
export const services: Record<string, Service> = {
  ADS: ads,
  APP_API: () => [],
  AUTH_API: auth,
  COMMENT_API: comments,
  FIREBASE: firebase,
  NEWSFEED_API: newsfeed,
  PIWIK: piwik,
  TRACK: track,
  VXK_API: vxk,
  VX_HOT_COMMENT_API: hotCommentReplies,
  VX_HOT_COMMENT_LIST_API: hotCommentList,
  VX_NEWSFEED_API: newsfeed,
  VX_PROFILE_API: vxProfile,
};
