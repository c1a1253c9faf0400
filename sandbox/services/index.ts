import type { Service } from '../service.ts';
import { ads } from './ads.ts';
import { accounts, appApi } from './appApi.ts';
import { auth } from './auth.ts';
import { prm, pua } from './authors.ts';
import { comments } from './comments.ts';
import { currency } from './currency.ts';
import { firebase } from './firebase.ts';
import { vxk } from './guestColumn.ts';
import { helpDesk } from './helpDesk.ts';
import { hotCommentList, hotCommentReplies } from './hotComments.ts';
import { vxProfile } from './member.ts';
import { newsfeed } from './newsfeed.ts';
import { ott } from './ott.ts';
import { piwik } from './piwik.ts';
import { site } from './site.ts';
import { stream } from './stream.ts';
import { tickets } from './tickets.ts';
import { track } from './track.ts';

/** All services, by the name in their URL: `/api/<NAME>/…`. */
export const services: Record<string, Service> = {
  ADS: ads,
  ACCOUNTS_API: accounts,
  APP_API: appApi,
  AUTH_API: auth,
  COMMENT_API: comments,
  CURRENCY_API: currency,
  FIREBASE: firebase,
  NEWSFEED_API: newsfeed,
  OTT_API: ott,
  PIWIK: piwik,
  PRM_API: prm,
  PUA_API: pua,
  SITE_API: site,
  STREAM: stream,
  TICKET_API: tickets,
  TRACK: track,
  VXK_API: vxk,
  VX_HOT_COMMENT_API: hotCommentReplies,
  VX_HOT_COMMENT_LIST_API: hotCommentList,
  VX_NEWSFEED_API: newsfeed,
  VX_PROFILE_API: vxProfile,
  ZENDESK_API: helpDesk,
};
