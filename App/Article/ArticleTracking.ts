/*
 * Defines the analytics events of the article screen and builds the object that reports them. Each
 * event lists the names of its fields. The values come from the fields computed here from the
 * article and the store, and from those the caller passes along with the event. The shared text
 * tracking does the sending; swipes and related articles get methods of their own, since they
 * involve two articles.
 */
import { getSsoAccountId } from '@/Account';
import { EVT_ACTION as ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { getShortCutInfo } from '@/Navigation/shortCut';
import type { Article } from '@/News';
import { createTextTracking } from '@/Reading';
import type { StoreState } from '@/Store/state';
import type { RelatedArticle } from './ArticleRedux';

const { ARTICLE, BOOKMARK_LIST, RELATED_ARTICLE_LIST } = EVT_CATEGORY;

/**
 * Field names are separated by spaces. Changing their order changes the order of the values sent.
 */
const relatedFields =
  'articleId category fromArticleId accountId bucketId feed_source item_pos list_length article_level';

/**
 * The caller supplies `reaction_id` and `button_type`; the other values come from
 * `getEventFields`.
 */
const reactionFields =
  'article_id account_id bucket_id category article_level reaction_id button_type language';
/**
 * The same list without the two fields that describe a single reaction.
 */
const reactionBarFields = 'article_id account_id bucket_id category article_level language';

/** The category, action and field names of each analytics event. Values are sent in the order of the names. */
const events = {
  view: [
    ARTICLE,
    ACTION.VIEW_ARTICLE,
    'articleId category account_id bucket_id article_level is_photostory is_issuepage language',
  ],
  share: [ARTICLE, ACTION.SHARE_CLICK, 'article_id category account_id bucket_id language'],
  swipeLeft: [
    ARTICLE,
    ACTION.SWIPE_LEFT,
    'from_article_id to_article_id account_id bucket_id article_level language',
  ],
  swipeRight: [
    ARTICLE,
    ACTION.SWIPE_RIGHT,
    'from_article_id to_article_id account_id bucket_id article_level language',
  ],
  link: [
    ARTICLE,
    ACTION.CLICK_INSIDE_ARTICLE_LINK,
    'article_id category account_id bucket_id target_url article_level language',
  ],
  reachBlock: [
    ARTICLE,
    ACTION.REACH_ARTICLE_BLOCK,
    'article_id category account_id bucket_id block_id total_block article_level language',
  ],
  reachShortCut: [
    ARTICLE,
    ACTION.REACH_BACK_TO_ARTICLE_LIST,
    'article_id account_id bucket_id category article_level language',
  ],
  back: [
    ARTICLE,
    ACTION.TAP_BACK,
    'article_id account_id bucket_id category article_level language',
  ],
  backToListing: [
    ARTICLE,
    ACTION.BACK_TO_ARTICLE_LIST,
    'article_id category account_id bucket_id article_level language',
  ],
  pressReaction: [ARTICLE, ACTION.CLICK_REACTION_BUTTON, reactionFields],
  addReaction: [ARTICLE, ACTION.SHOW_REACTION_SUCCEED, reactionFields],
  revokeReaction: [ARTICLE, ACTION.REVOKE_REACTION_BUTTON, reactionFields],
  expandReactions: [ARTICLE, ACTION.EXPAND_REACTION_BUTTON, reactionBarFields],
  collapseReactions: [ARTICLE, ACTION.COLLAPSE_REACTION_BUTTON, reactionBarFields],
  bookmarkAttempt: [BOOKMARK_LIST, ACTION.ATTEMPT, 'articleId'],
  bookmark: [BOOKMARK_LIST, ACTION.TAP_ARTICLEVIEW_BOOKMARK, 'articleId'],
  unbookmark: [BOOKMARK_LIST, ACTION.TAP_ARTICLEVIEW_UNBOOKMARK, 'articleId'],
  reachRelated: [RELATED_ARTICLE_LIST, ACTION.REACH, relatedFields],
  pressRelatedText: [RELATED_ARTICLE_LIST, `${ACTION.TAP_ARTICLE_LEFT_IMAGE}_Text`, relatedFields],
  pressRelatedImage: [
    RELATED_ARTICLE_LIST,
    `${ACTION.TAP_ARTICLE_LEFT_IMAGE}_Image`,
    relatedFields,
  ],
} as const;

/** An article that may not have loaded yet. If a link has opened the article, only its ID is known at first. */
type ArticleRef = Pick<Article, 'articleId'> & Partial<Article>;

/**
 * Computes a value for each field that depends on the article or the store. Without an article,
 * the ID and the category are empty strings, so an event can be reported before anything has
 * loaded.
 */
function getEventFields(
  article: ArticleRef | undefined,
  { auth, app, navigation, language }: StoreState,
) {
  const articleId = article?.articleId ?? '';
  const accountId = getSsoAccountId(auth);
  // The ID, account and bucket appear under two spellings because the events name them
  // differently: `share` uses `article_id`, `view` uses `articleId`. Removing one spelling would
  // leave some events without a value. Without an account ID, `accountId` is an empty string,
  // while `account_id` keeps the missing value.
  return {
    article_id: articleId,
    articleId,
    category: article?.mainCategory ?? '',
    account_id: accountId,
    accountId: accountId ?? '',
    bucket_id: app.bucketId,
    bucketId: app.bucketId,
    article_level: getShortCutInfo(navigation).level,
    is_photostory: false,
    is_issuepage: false,
    language: language.current,
  };
}

/**
 * Maps the source of a related article to the name that analytics expects: 'pick' is sent as
 * 'blue_link'. The `Partial` type makes callers handle a source that is not listed.
 */
const feedSources: Partial<Record<string, string>> = {
  pick: 'blue_link',
  media: 'media_team_api',
  data: 'data_team_api',
};

/** Sends the analytics events of one article screen. */
export function createArticleTracking(routeKey: string, getState: () => StoreState) {
  const tracking = createTextTracking({
    routeKey,
    events,
    // Reads the state anew at each call, so an event carries the current language and account, not
    // those from when the screen opened.
    getSharedFields: (article: ArticleRef | undefined) => getEventFields(article, getState()),
    getViewName: (name) => `${name}?language=${getState().language.current}`,
  });
  const { report } = tracking;
  return {
    ...tracking,
    // Passes both IDs itself, because the shared fields describe one article. If either article is
    // undefined, its ID is sent as an empty string.
    swipe(from: ArticleRef | undefined, to: ArticleRef | undefined, isBack: boolean) {
      report(isBack ? 'swipeLeft' : 'swipeRight', to, {
        from_article_id: from?.articleId ?? '',
        to_article_id: to?.articleId ?? '',
      });
    },
    // Reports an event about one entry of the related articles. The entry is the event's article,
    // and the article being read goes into `fromArticleId`.
    reportRelated(
      name: 'reachRelated' | 'pressRelatedText' | 'pressRelatedImage',
      { articleId }: ArticleRef,
      entries: readonly RelatedArticle[],
      index: number,
    ) {
      const entry = entries[index];
      // An index outside the list reports nothing.
      if (!entry) return;
      // Positions count from 1: index 0 in a list of five is sent as `item_pos` 1 and
      // `list_length` 5. A source missing from `feedSources` is sent as an empty string.
      report(name, entry.data, {
        fromArticleId: articleId,
        feed_source: feedSources[entry.source] ?? '',
        item_pos: index + 1,
        list_length: entries.length,
      });
    },
  };
}

/**
 * Derived from the function, so a new event or method is part of the type without further changes.
 */
export type ArticleTracking = ReturnType<typeof createArticleTracking>;
