/*
 * Describes the analytics reports of a post page and creates the functions that send them through
 * `trackText`. The `reports` table fixes the category, action and field order, and
 * `getEventFields` supplies the values that come from the post and the store. Values that belong
 * to one report only, such as `target_url` or `total_block`, are not found there and must be
 * passed when it is sent.
 */
import { getSignOnId } from '@/Account';
import { EVT_ACTION as ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { getShortCutInfo } from '@/Navigation/shortCut';
import { trackText } from '@/Reading';
import type { StoreState } from '@/Store/state';
import type { VxGuestDetail } from './VxGuestDetail';

const { ARTICLE, BOOKMARK_LIST_MIRVAK, VXGUEST } = EVT_CATEGORY;

/**
 * Opens the field list of the `VXGUEST` reports with eight names. `share` adds `category` and
 * `bucket_id` and so has ten values, in exactly this order.
 */
const post =
  'account_id ts vxk_article_id vxk_article_title vxk_blogger_id vxk_blogger_name vxk_column_name vxk_tag_name';
/**
 * Enough for expanding and collapsing the reactions, where no single reaction is involved.
 */
const reactionBar = 'article_id account_id bucket_id category article_level';
/**
 * Adds the two fields that only a single reaction has. They come from the caller, and `as const`
 * keeps the names in the type.
 */
const reaction = `${reactionBar} reaction_id button_type` as const;

/** Every report of the page of a post. The order of the fields is part of it. */
const reports = {
  view: [
    VXGUEST,
    ACTION.VIEW_VXGUEST,
    `${post} category bucket_id article_level is_photostory is_issuepage`,
  ],
  share: [VXGUEST, ACTION.SHARE_CLICK, `${post} category bucket_id`],
  link: [
    VXGUEST,
    ACTION.CLICK_INSIDE_MIRVAK_LINK,
    `${post} category bucket_id target_url article_level`,
  ],
  reachBlock: [
    VXGUEST,
    ACTION.REACH_MIRVAK_BLOCK,
    `${post} category bucket_id block_id total_block article_level`,
  ],
  reachShortCut: [
    VXGUEST,
    ACTION.REACH_BACK_TO_MIRVAK_LIST,
    `${post} article_id bucket_id category article_level`,
  ],
  back: [VXGUEST, ACTION.TAP_BACK, `${post} bucket_id category article_level`],
  backToListing: [VXGUEST, ACTION.BACK_TO_MIRVAK_LIST, `${post} category bucket_id article_level`],
  pressReaction: [ARTICLE, ACTION.CLICK_REACTION_BUTTON, reaction],
  addReaction: [ARTICLE, ACTION.SHOW_REACTION_SUCCEED, reaction],
  revokeReaction: [ARTICLE, ACTION.REVOKE_REACTION_BUTTON, reaction],
  expandReactions: [ARTICLE, ACTION.EXPAND_REACTION_BUTTON, reactionBar],
  collapseReactions: [ARTICLE, ACTION.COLLAPSE_REACTION_BUTTON, reactionBar],
  bookmarkAttempt: [BOOKMARK_LIST_MIRVAK, ACTION.ATTEMPT, 'vxk_article_id'],
  bookmark: [BOOKMARK_LIST_MIRVAK, ACTION.TAP_MIRVAKVIEW_BOOKMARK, 'vxk_article_id'],
  unbookmark: [BOOKMARK_LIST_MIRVAK, ACTION.TAP_MIRVAKVIEW_UNBOOKMARK, 'vxk_article_id'],
} as const;

/** As little of a post as a link tells. */
type PostRef = Pick<VxGuestDetail, 'articleId'> & Partial<VxGuestDetail>;

/**
 * Works without a post and with one that has only its ID. The bookmark reports name just
 * `vxk_article_id`, so an ID is all they need.
 */
function getEventFields(told: PostRef | undefined, { auth, app, navigation }: StoreState) {
  // The defaults replace undefined but not null, so a field that is null would be passed on as
  // null.
  const { articleId = '', title = '', userId = '', userName = '', tag = '' } = told ?? {};
  // One value for two names: the reports of the post send it as both `vxk_column_name` and
  // `category`, those about reactions only as `category`.
  const column = told?.mainCategory ?? '';
  return {
    account_id: getSignOnId(auth),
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

/** Reports what the reader does with one post. */
export const createVxGuestTracking = (routeKey: string, getState: () => StoreState) =>
  trackText({
    routeKey,
    reports,
    // Calls `getState` for each set of facts instead of once at creation, so that the bucket, the
    // account and the navigation level are current.
    factsOf: (told: PostRef | undefined) => getEventFields(told, getState()),
  });

/**
 * Follows the return type of the factory, so the type changes along with the `reports` table.
 */
export type VxGuestTracking = ReturnType<typeof createVxGuestTracking>;
