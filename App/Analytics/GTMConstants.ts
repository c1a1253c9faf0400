/** Events for Google Tag Manager. */
export const APP_GTM_EVENT = {
  /** The analytics action of all events below. The event's name is sent as the category. */
  GTM_EVENT: 'GTM_EVENT',
  FB_EVENT_CALL: 'Fb_Event_Call',
  MEMBER_LOGIN: 'MEMBER_LOGIN',
  SEARCH: 'SEARCH',
  MEMBER_REGISTER_SUCCESS: 'MEMBER_REGISTER_SUCCESS',
  PAGE_VIEW: 'PAGE_VIEW',
  SHARE: 'SHARE',
  CREATE_POST: 'CREATE_POST',
  FOLLOW: 'FOLLOW',
  REACTION: 'REACTION',
  BOOKMARK: 'BOOKMARK',
  COMMENT: 'COMMENT',
} as const;

export const GTMLoginMethod = {
  GOOGLE: 'Google',
  PHONE: 'Phone',
  FACEBOOK: 'Facebook',
  EMAIL: 'Email',
} as const;
