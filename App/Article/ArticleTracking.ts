import { getAccountId } from '@/Account';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION as ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { getShortCutInfo } from '@/Navigation/shortCut';
import type { Article } from '@/News';
import type { StoreState } from '@/Store/state';
import type { RelatedArticle } from './ArticleRedux';

const { ARTICLE, BOOKMARK_LIST, RELATED_ARTICLE_LIST } = EVT_CATEGORY;

const relatedFields =
  'articleId category fromArticleId accountId bucketId feed_source item_pos list_length article_level';

const reactionFields =
  'article_id account_id bucket_id category article_level reaction_id button_type language';
const reactionBarFields = 'article_id account_id bucket_id category article_level language';

/** Every report of the article page: category, action, and what is told. The order of the fields is part of it. */
const reports = {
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

type Reports = typeof reports;
type Words<Text> = Text extends `${infer Word} ${infer Rest}` ? Word | Words<Rest> : Text;

/** What each report needs beside the article that it is about. */
type Own<Name extends keyof Reports> = {
  [Field in Exclude<Words<Reports[Name][2]>, keyof Known>]: string | number;
};
type Known = ReturnType<typeof factsOf>;

/** As little of an article as a link tells. */
type Told = Pick<Article, 'articleId'> & Partial<Article>;

function factsOf(article: Told | undefined, { auth, app, navigation, language }: StoreState) {
  const articleId = article?.articleId ?? '';
  const accountId = getAccountId(auth);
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

const feedSources: Partial<Record<string, string>> = {
  pick: 'blue_link',
  media: 'media_team_api',
  data: 'data_team_api',
};

/** The last screen view of each open article screen, by the key of its route. */
export const articleScreenNames = new Map<string, string>();

/** Reports what the reader does on one article screen. */
export function trackArticles(routeKey: string, getState: () => StoreState) {
  let isShortCutReported = false;

  function report<Name extends keyof Reports>(
    name: Name,
    article: Told | undefined,
    own: Own<Name>,
  ) {
    const [category, action, fields] = reports[name];
    const facts: Record<string, unknown> = { ...factsOf(article, getState()), ...own };
    const told = fields.split(' ').map((field) => [field, facts[field]]);
    Tracker.trackEvent(category, action, toGaPiwikData(Object.fromEntries(told)));
  }

  return {
    report,
    /** An article is shown. The same name twice in a row is one view. */
    view({ articleId, mainCategory, title }: Article) {
      const name = [mainCategory, articleId, title].join('/');
      if (!mainCategory || !title || articleScreenNames.get(routeKey) === name) return;
      articleScreenNames.set(routeKey, name);
      Tracker.trackScreenView(`${name}?language=${getState().language.current}`);
      GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, {
        ContentID: articleId,
        ContentType: mainCategory,
        Content: name,
      });
      report('view', { articleId, mainCategory }, {});
    },
    share({ articleId, mainCategory = '', title = '' }: Told) {
      GTMTracker.trackEvent(APP_GTM_EVENT.SHARE, {
        ContentID: articleId,
        ContentType: mainCategory,
        Content: title,
      });
      report('share', { articleId, mainCategory }, {});
    },
    swipe(from: Told | undefined, to: Told | undefined, isBack: boolean) {
      report(isBack ? 'swipeLeft' : 'swipeRight', to, {
        from_article_id: from?.articleId ?? '',
        to_article_id: to?.articleId ?? '',
      });
    },
    /** The way back to the listing has come into sight: told once, and not to a reader who has turned back. */
    reachShortCut(article: Told) {
      if (!isShortCutReported) report('reachShortCut', article, {});
      isShortCutReported = true;
    },
    back(article: Told | undefined) {
      isShortCutReported = true;
      report('back', article, {});
    },
    related(
      name: 'reachRelated' | 'pressRelatedText' | 'pressRelatedImage',
      { articleId }: Told,
      entries: readonly RelatedArticle[],
      at: number,
    ) {
      const entry = entries[at];
      if (!entry) return;
      report(name, entry.data, {
        fromArticleId: articleId,
        feed_source: feedSources[entry.source] ?? '',
        item_pos: at + 1,
        list_length: entries.length,
      });
    },
  };
}

export type ArticleReports = ReturnType<typeof trackArticles>;
