/*
 * Defines the analytics events of a post and creates the functions that send them. A table gives
 * each event its category, action and field names, while `getEventFields` collects the shared
 * values from the post and the store. Fields that depend on the single event, such as
 * `target_url`, `block_id` or `reaction_id`, are not among the shared values and must come with
 * the call. The factory is bound to one route key and reads the store through `getState`.
 */
import { getSsoAccountId } from '@/Account';
import { EVT_ACTION as ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { getShortCutInfo } from '@/Navigation/shortCut';
import { createTextTracking } from '@/Reading';
import type { StoreState } from '@/Store/state';
import type { VxGuestDetail } from './VxGuestDetail';

const { ARTICLE, BOOKMARK_LIST_MIRVAK, VXGUEST } = EVT_CATEGORY;

/**
 * The first eight fields of the `VXGUEST` events. As values are sent by position, a name inserted
 * here shifts the values after it in each of those events.
 */
const postFields =
  'account_id ts vxk_article_id vxk_article_title vxk_blogger_id vxk_blogger_name vxk_column_name vxk_tag_name';
const reactionBarFields = 'article_id account_id bucket_id category article_level';
/**
 * Without `as const` the template would have the type `string`, and the type checker would no
 * longer know the single field names.
 */
const reactionFields = `${reactionBarFields} reaction_id button_type` as const;

/** The category, action and field names of each analytics event. Values are sent in the order of the names. */
const events = {
  view: [
    VXGUEST,
    ACTION.VIEW_VXGUEST,
    `${postFields} category bucket_id article_level is_photostory is_issuepage`,
  ],
  share: [VXGUEST, ACTION.SHARE_CLICK, `${postFields} category bucket_id`],
  link: [
    VXGUEST,
    ACTION.CLICK_INSIDE_MIRVAK_LINK,
    `${postFields} category bucket_id target_url article_level`,
  ],
  reachBlock: [
    VXGUEST,
    ACTION.REACH_MIRVAK_BLOCK,
    `${postFields} category bucket_id block_id total_block article_level`,
  ],
  reachShortCut: [
    VXGUEST,
    ACTION.REACH_BACK_TO_MIRVAK_LIST,
    `${postFields} article_id bucket_id category article_level`,
  ],
  back: [VXGUEST, ACTION.TAP_BACK, `${postFields} bucket_id category article_level`],
  backToListing: [
    VXGUEST,
    ACTION.BACK_TO_MIRVAK_LIST,
    `${postFields} category bucket_id article_level`,
  ],
  pressReaction: [ARTICLE, ACTION.CLICK_REACTION_BUTTON, reactionFields],
  addReaction: [ARTICLE, ACTION.SHOW_REACTION_SUCCEED, reactionFields],
  revokeReaction: [ARTICLE, ACTION.REVOKE_REACTION_BUTTON, reactionFields],
  expandReactions: [ARTICLE, ACTION.EXPAND_REACTION_BUTTON, reactionBarFields],
  collapseReactions: [ARTICLE, ACTION.COLLAPSE_REACTION_BUTTON, reactionBarFields],
  bookmarkAttempt: [BOOKMARK_LIST_MIRVAK, ACTION.ATTEMPT, 'vxk_article_id'],
  bookmark: [BOOKMARK_LIST_MIRVAK, ACTION.TAP_MIRVAKVIEW_BOOKMARK, 'vxk_article_id'],
  unbookmark: [BOOKMARK_LIST_MIRVAK, ACTION.TAP_MIRVAKVIEW_UNBOOKMARK, 'vxk_article_id'],
} as const;

/** A post that may not have loaded yet. If a link has opened the post, only its ID is known at first. */
type PostRef = Pick<VxGuestDetail, 'articleId'> & Partial<VxGuestDetail>;

/**
 * Returns more values than any one event names; the field list of an event decides which are sent
 * and in what order. The ID appears as `vxk_article_id` and `article_id` because the events use
 * different names for it, and `reachShortCut` sends both.
 */
function getEventFields(post: PostRef | undefined, { auth, app, navigation }: StoreState) {
  // Missing values become empty strings. For a post known only as `{ articleId: '12' }`, the ID
  // fields are '12' while title, blogger and tag are ''.
  const { articleId = '', title = '', userId = '', userName = '', tag = '' } = post ?? {};
  const column = post?.mainCategory ?? '';
  return {
    account_id: getSsoAccountId(auth),
    ts: Date.now(),
    vxk_article_id: articleId,
    vxk_article_title: title,
    vxk_blogger_id: userId,
    vxk_blogger_name: userName,
    vxk_column_name: column,
    vxk_tag_name: tag,
    article_id: articleId,
    category: column,
    bucket_id: app.bucketId,
    article_level: getShortCutInfo(navigation).level,
    is_photostory: false,
    is_issuepage: false,
  };
}

/** Creates the functions that send the analytics events of a screen with a post. */
export const createGuestColumnTracking = (routeKey: string, getState: () => StoreState) =>
  createTextTracking({
    routeKey,
    events,
    // Reads the state again on each call, so that a changed account, bucket or navigation level
    // shows up in the next event although the tracking object stays the same.
    getSharedFields: (post: PostRef | undefined) => getEventFields(post, getState()),
  });

/**
 * Derived from the factory, so that a new entry in the table reaches the components that take the
 * tracking as a prop.
 */
export type GuestColumnTracking = ReturnType<typeof createGuestColumnTracking>;
