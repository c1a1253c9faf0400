/*
 * Maps event names to functions that turn positional arguments into a report, which is either a
 * screen name or a category and action with an optional payload. Most entries come from
 * `defineEvent`, which fixes the category, action and field names when the table is built and
 * pairs the names with the values by position when the event is fired. Entries that receive a
 * whole object, or that compute a field, go through `createEventReport` or build the report by
 * hand. The table is partial, so looking up a name can give undefined and callers have to allow
 * for that.
 */
import { ScreenNames } from './ScreenNames';
import { type TrackingPayload, toGaPiwikData } from './toGaPiwikData';
import { EVT_ACTION as A, EVT_CATEGORY as C, EVT_TRACK_NAME as N } from './trackingTables';

/**
 * The two forms share no field, so the presence of `screenName` tells a screen view from an event.
 */
type Report =
  { screenName: string } | { category: string; action: string; payload?: TrackingPayload };

/**
 * Returns a function that creates an event. For example, this event contains the account ID "42":
 *
 *   defineEvent(category, action, 'accountId')('42')
 */
const defineEvent =
  (category: string, action: string, ...fields: readonly string[]) =>
  (...values: readonly unknown[]): Report => ({
    category,
    action,
    payload: fields.length
      ? toGaPiwikData(Object.fromEntries(fields.map((field, index) => [field, values[index]])))
      : undefined,
  });

/**
 * The field name becomes a key of `piwik`, so its spelling matters: other entries use `accountId`.
 * Calling the result with '7' gives `piwik: { MemberId: '7' }` and `ga: '7'`.
 */
const defineMemberEvent = (category: string, action: string) =>
  defineEvent(category, action, 'MemberId');

/** Functions that create the reports for `Tracker.fire`, keyed by `EVT_TRACK_NAME`. */
export const trackingOperations: Partial<
  Record<string, (...values: readonly unknown[]) => Report>
> = {
  [N.LOGIN]: defineEvent(C.ME_SCREEN, A.ME_SCREEN_TAP_LOGIN),
  [N.BOOKMARK]: defineEvent(C.ME_SCREEN, A.TAP_BOOKMARK),
  [N.SETTING]: defineEvent(C.ME_SCREEN, A.TAP_SETTING),
  [N.TICKET]: defineEvent(C.ME_SCREEN, A.TAP_TICKET),
  [N.MY_MEMBERSHIP_POINT]: defineEvent(C.ME_SCREEN, A.TAP_MYPOINT, 'accountId'),
  [N.ABOUT_US]: defineEvent(C.ME_SCREEN, A.TAP_ABOUTUS),
  [N.NOTI_CENTER]: defineEvent(C.ME_SCREEN, A.TAP_NOTICENTER),
  [N.PROFILE]: defineEvent(C.ME_SCREEN, A.TAP_EDITPROFILE),
  [N.AVATER]: defineEvent(C.ME_SCREEN, A.TAP_AVATAR),
  // The caller's object is passed on whole, so the caller decides the field names, and the order
  // of its keys decides the order of the values in `ga`.
  [N.MY_WALLET]: (fields) => createEventReport(C.WALLET_HOME, A.VIEW, fields),
  [N.COUPON]: (fields) => createEventReport(C.ME_SCREEN, A.TAP_COUPON, fields),
  // `Object` turns a missing position into an empty object, so the destructuring can't throw. Both
  // coordinates are then undefined and `ga` becomes "/".
  [N.GEOLOCATION]: (position) => {
    const { latitude, longitude } = Object(position);
    return createEventReport(C.SESSION, A.GEOLOCATION, { lat: latitude, lon: longitude });
  },
  [N.REFERRAL_SUCCESS_POPUP_SHOW]: defineMemberEvent(C.REFERRAL_SUCCESS_POPUP, A.REACH),
  [N.REFERRAL_SUCCESS_POPUP_VIEW_BTN]: defineMemberEvent(C.REFERRAL_SUCCESS_POPUP, A.TAP_POINT),
  [N.REFERRAL_SUCCESS_POPUP_DISMISS_BTN]: defineMemberEvent(
    C.REFERRAL_SUCCESS_POPUP,
    A.TAP_DISMISS,
  ),
  [N.REFERRAL_SUCCESS_POPUP_CROSS_BTN]: defineMemberEvent(C.REFERRAL_SUCCESS_POPUP, A.TAP_CROSS),
  [N.REFERRAL_FAILURE_POPUP_SHOW]: defineMemberEvent(C.REFERRAL_FAILURE_POPUP, A.REACH),
  [N.REFERRAL_FAILURE_POPUP_REFER_BTN]: defineMemberEvent(
    C.REFERRAL_FAILURE_POPUP,
    A.TAP_MEMBER_REFERRAL,
  ),
  [N.REFERRAL_FAILURE_POPUP_DISMISS_BTN]: defineMemberEvent(
    C.REFERRAL_FAILURE_POPUP,
    A.TAP_DISMISS,
  ),
  [N.REFERRAL_FAILURE_POPUP_CROSS_BTN]: defineMemberEvent(C.REFERRAL_FAILURE_POPUP, A.TAP_CROSS),
  [N.MOBILE_BINDING_POPUP_SHOW]: defineMemberEvent(C.MOBILE_BINDING_POPUP, A.REACH),
  [N.MOBILE_BINDING_POPUP_BIND_BTN]: defineMemberEvent(C.MOBILE_BINDING_POPUP, A.TAP_MOBILE),
  [N.MOBILE_BINDING_POPUP_REFER_BTN]: defineMemberEvent(
    C.MOBILE_BINDING_POPUP,
    A.TAP_MEMBER_REFERRAL,
  ),
  [N.MOBILE_BINDING_POPUP_DISMISS_BTN]: defineMemberEvent(C.MOBILE_BINDING_POPUP, A.TAP_DISMISS),
  [N.MOBILE_BINDING_POPUP_CROSS_BTN]: defineMemberEvent(C.MOBILE_BINDING_POPUP, A.TAP_CROSS),
  [N.REFERRAL]: defineEvent(C.ME_SCREEN, A.ME_SCREEN_TAP_REFERRAL, 'accountId'),
  [N.MOBILE]: defineEvent(C.PROFILE_SCREEN, A.PROFILE_SCREEN_TAP_MOBILE, 'accountId'),
  [N.REFER]: defineEvent(C.MEMBER_REFERRAL_SCREEN, A.REFERRAL_SCREEN_TAP_REFER, 'accountId'),
  [N.REFER_SUCCESS]: defineEvent(
    C.MEMBER_REFERRAL_SCREEN,
    A.REFERRAL_SCREEN_REFER_SUCCESS,
    'accountId',
    'phoneBinding',
  ),
  [N.RECALL_POPUP_TAP_AGREE]: defineRecallPopupEvent(A.RECALL_POPUP_TAP_AGREE),
  [N.RECALL_POPUP_TAP_DISAGREE]: defineRecallPopupEvent(A.RECALL_POPUP_TAP_DISAGREE),
  [N.RECALL_POPUP]: defineRecallPopupEvent(A.RECALL_POPUP_REACH),
  [N.CONTACTUS_BTN_EVENT]: defineEvent(C.ABOUT_US, A.TAP_CONTACTUS),
  [N.FAQ_BTN_EVENT]: defineEvent(C.ABOUT_US, A.TAP_FAQ),
  [N.TNC_BTN_EVENT]: defineEvent(C.ABOUT_US, A.TAP_TNC),
  [N.PRIVACY_BTN_EVENT]: defineEvent(C.ABOUT_US, A.TAP_PRIVACYTERMS),
  [N.RECRUIT_BTN_EVENT]: defineEvent(C.ABOUT_US, A.TAP_RECRUIT),
  [N.ADV_ENQUIRY_BTN_EVENT]: defineEvent(C.ABOUT_US, A.TAP_ADV_ENQUIRY),
  [N.ADVERTISING_ID_EVENT]: defineEvent(C.ADVERTISEMENT, A.DEVICEID, 'advertisingId'),
  // `ts` comes first, so `ga` reads as the time, a slash and then the link.
  [N.DEFFERED_DEEP_LINK_OPEN]: (deep_link) =>
    createEventReport(C.DEFERRED_LINK, A.LINK_OPEN, { ts: Date.now(), deep_link }),
  // This payload has no `piwik`, only a fixed text in `ga`.
  [N.BOOKMARK_ARTICLE]: () => ({
    category: C.ARTICLE_VIEW,
    action: A.TAP_ARTICLEVIEW_BOOKMARK,
    payload: { gaLabel: null, ga: 'Bookmark' },
  }),
  [N.UNBOOKMARK_ARTICLE]: () => ({
    category: C.ARTICLE_VIEW,
    action: A.TAP_ARTICLEVIEW_UNBOOKMARK,
    payload: { gaLabel: null, ga: 'UnBookmark' },
  }),
  // The reverse of the bookmark events: only `piwik` is filled, and no joined `ga` text is
  // created.
  [N.ARTICLE_DETAIL_VIEW]: (articleId) => ({
    category: C.ARTICLE,
    action: A.VIEW_ARTICLE,
    payload: { piwik: { articleId } },
  }),
  // One event name leads to two screens: any truthy argument selects the binding screen, and a
  // missing one the login screen.
  [N.BIND_PHONE_SCREEN_VIEW]: (isLoggedIn) => ({
    screenName: isLoggedIn ? ScreenNames.BIND_PHONE_NUMBER : ScreenNames.PHONE_NUMBER_LOGIN,
  }),
  [N.MOBILE_LOGIN_CONTINUE_EVENT]: defineEvent(C.MOBILE_LOGIN, A.TAP_MOBILE_LOGIN_CONTINUE),
  // The category comes from the caller. Without the `??`, a missing one would become the text
  // "undefined" instead of an empty string.
  [N.MOBILE_LOGIN_CONTINUE_ORIGINATE_FROM_VIEW_EVENT]: (category, accountId) =>
    createEventReport(String(category ?? ''), A.TAP_MOBILE_LOGIN_CONTINUE, { accountId }),
  [N.ISSUE_MORE_SCREEN_VIEW]: () => ({ screenName: ScreenNames.ISSUE_MORE }),
};

/**
 * Null or undefined `fields` become an empty object, which gives `{ ga: '', piwik: {} }`. This
 * differs from `defineEvent` without field names, where the payload is undefined. An object is
 * passed on as it is, not copied.
 */
function createEventReport(category: string, action: string, fields: unknown): Report {
  return { category, action, payload: toGaPiwikData(Object(fields)) };
}

/**
 * Must stay a function declaration: the table above calls it while the module loads, which works
 * only because declarations are hoisted. As a `const` it would throw there.
 */
function defineRecallPopupEvent(action: string) {
  return defineEvent(C.RECALL_POPUP, action, 'UID', 'PlayerId', 'type');
}
