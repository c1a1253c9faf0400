/*
 * Serves the news app's feeds, articles, issues, rankings and search from the sample news. The
 * feed orders are computed once when the service is created, and the handlers only filter, page
 * and convert the entries. Paged routes go through `createPage`, whose `nextOffset` the app sends
 * back as `offset`. The search differs: it ranks the stories anew for each request, and its
 * offsets start at 1.
 */
import {
  getRelatedArticles,
  getUnfeaturedStories,
  MORE_BLOCK,
  toArticle,
  toArticleSummary,
  toFeedEntry,
  toIssueResponse,
  toIssueSummary,
  toVideo,
} from '../news/articles.ts';
import { liveEvents, toLiveEventResponse } from '../news/liveEvents.ts';
import { menu } from '../news/menu.ts';
import { createRankings } from '../news/rankings.ts';
import { createSampleNews, type Published } from '../news/sampleNews.ts';
import { get, type Request, respondWithError, type Service } from '../service.ts';
import { loadTraditionalConverter } from '../traditionalChinese.ts';
import { getPromotedComments } from './hotComments.ts';

/** A page of entries. `nextOffset` is null on the last page. */
function createPage<Entry, Shown>(
  entries: readonly Entry[],
  { query }: Request<never>,
  size: number,
  show: (entry: Entry) => Shown,
  first = 0,
) {
  // Turns the app's offset into an index, where `first` is the offset of the first entry. With
  // `first` 1 and size 10, no offset gives index 0 and a `nextOffset` of 11, which leads to index
  // 10. Text that isn't a number counts as missing, and negative results become 0.
  const offset = Math.max(0, (Number(query.offset) || first) - first);
  const next = offset + size;
  return {
    items: entries.slice(offset, next).map(show),
    nextOffset: next < entries.length ? next + first : null,
  };
}

/**
 * The section names must equal those of the sample news, as the video feed compares them
 * literally. The ID is the last part of the feed's URL.
 */
const videoCategories = [
  { id: 'news', publishName: '要闻', sections: ['中国', '国际', '社会', '观点'] },
  { id: 'knowledge', publishName: '知识', sections: ['科技', '财经', '健康', '教育'] },
  { id: 'leisure', publishName: '闲暇', sections: ['体育', '文化', '生活', '旅游'] },
];

export const newsfeed: Service = (sandbox) => {
  const sampleNews = createSampleNews(sandbox.startedAt);
  const { stories, issues } = sampleNews;

  // Puts an issue before every ninth story, starting with the seventh: index 6 gets issue 0, index
  // 15 gets issue 1. Once the issues run out, only stories follow.
  const home = stories.flatMap((story, at) => {
    const issue = at % 9 === 6 ? issues[Math.floor(at / 9)] : undefined;
    const entry = toFeedEntry(story);
    return issue ? [{ type: 2, data: toIssueSummary(issue) }, entry] : [entry];
  });
  // Shuffles the stories in a way that is the same for each start. ID 15 gives 105 % 101 = 4 and
  // ID 20 gives 140 % 101 = 39, so 15 comes first. `toSorted` makes a copy, which leaves `stories`
  // in order for the other feeds.
  const popular = stories.toSorted((one, other) => ((one.id * 7) % 101) - ((other.id * 7) % 101));
  const videos = stories.filter(({ kind }) => kind === 'video');

  return [
    get('menus/:id', () => ({ items: menu })),
    get('feed/home', (request) => createPage(home, request, 30, (entry) => entry)),
    get('feed/hot', (request) => createPage(popular, request, 20, toFeedEntry)),
    get('feed/issue', (request) =>
      createPage(issues, request, 5, (issue) => ({ type: 2, data: toIssueSummary(issue) })),
    ),
    get('feed/zone/:id', (request) => {
      const channel = sampleNews.channel(request.params.id);
      return channel
        ? createPage(channel, request, 8, toFeedEntry)
        : respondWithError(404, 'no such channel');
    }),
    get('feed/video/:id', (request) => {
      const category = videoCategories.find(({ id }) => id === request.params.id);
      if (!category) return respondWithError(404, 'no such category');
      // Filters before paging, so that offsets count only the videos of this category.
      const shown = videos.filter(({ section }) => category.sections.includes(section.name));
      return createPage(shown, request, 5, (story) => ({
        type: 3,
        data: { articleId: story.id, title: story.title, ...toVideo(story) },
      }));
    }),
    get('video/categories', () => ({
      items: videoCategories.map(({ id, publishName }) => ({ id, publishName })),
    })),
    get('video/live/:code', ({ params }) => {
      const event = liveEvents.find(({ code }) => code === params.code);
      // This endpoint reports errors with the status 200.
      return event ? toLiveEventResponse(event) : { errors: [{ message: 'no such event' }] };
    }),

    get('articles/:id', ({ params }) => {
      const story = sampleNews.story(params.id);
      return story ? toArticle(story, sampleNews) : respondWithError(404, 'no such article');
    }),
    get('articles/:id/related', ({ params }) => {
      const story = sampleNews.story(params.id);
      return story
        ? { items: getRelatedArticles(story, sampleNews) }
        : respondWithError(404, 'no such article');
    }),

    get('articles/hot/comment', () => ({ items: getPromotedComments(sandbox) })),

    get('issues/:id', ({ params }) => {
      const found = sampleNews.issue(params.id);
      return found ? toIssueResponse(found) : respondWithError(404, 'no such issue');
    }),
    get('issues/:id/relatedBlock/:block', (request) => {
      const found = sampleNews.issue(request.params.id);
      // Only one block exists per issue; other names get the same 404 as an unknown issue.
      if (!found || request.params.block !== MORE_BLOCK)
        return respondWithError(404, 'no such block');
      return createPage(getUnfeaturedStories(found), request, 5, (story) => ({
        type: 1,
        data: toArticleSummary(story),
      }));
    }),

    get('ranking/list', () => ({ items: createRankings(popular) })),
    get('tags/hot', () => ({ items: getHotTags(stories) })),
    get('search', async (request) => {
      const found = await searchStories(stories, request.query.query ?? '', request.query.sort);
      // The offset of a search starts at 1.
      return createPage(
        found,
        request,
        10,
        (story) => ({ id: story.id, data: toArticleSummary(story) }),
        1,
      );
    }),

    // No introduction, as it would cover the first screen until the user closes it.
    get('pages/key/zabro:intro:banner', () => ({ data: { 'zabro:intro:banner': { items: [] } } })),
  ];
};

/** Tags that describe the form of a story. They make poor search suggestions. */
const storyFormTags = ['视频', '影像', '组图', '人物', '实用', '随笔'];

/**
 * Returns the 12 most frequent tags. Tags with equal counts stay in the order in which they first
 * appear, as the map keeps insertion order and the sort is stable.
 */
function getHotTags(stories: Published[]) {
  const counts = new Map<string, number>();
  for (const tag of stories.flatMap(({ tags }) => tags)) {
    if (!storyFormTags.includes(tag)) counts.set(tag, (counts.get(tag) ?? 0) + 1);
  }
  return [...counts]
    .sort(([, one], [, other]) => other - one)
    .slice(0, 12)
    .map(([tagName]) => ({ tagName }));
}

/** Finds stories that contain all words of the query, in simplified or traditional Chinese. */
async function searchStories(stories: Published[], query: string, sort = 'relevance') {
  const convert = await loadTraditionalConverter();
  // The query and the texts are both converted to traditional Chinese and lower case, so either
  // script finds the same stories.
  const words = convert(query).toLowerCase().split(/\s+/).filter(Boolean);
  // Needed because `every` is true for an empty list: a blank query would otherwise match all
  // stories.
  if (!words.length) return [];
  // Returns the first place that contains all words: 0 for the title, 1 for section and tags, 2
  // for the summary, 3 for all texts together, -1 for no match. A story with one word in the title
  // and the other in the body gets 3.
  const getRelevance = ({ title, tags, section, summary, body }: Published) => {
    const topics = [section.name, ...tags].join();
    return [title, topics, summary, [title, topics, summary, ...body].join()].findIndex((text) => {
      const shown = convert(text).toLowerCase();
      return words.every((word) => shown.includes(word));
    });
  };
  const found = stories
    .map((story) => ({ story, place: getRelevance(story) }))
    .filter(({ place }) => place >= 0);
  // The sort is stable, so stories with the same place keep their feed order. With any other
  // `sort` value, the matches stay in the order of `stories`.
  if (sort === 'relevance') found.sort((one, other) => one.place - other.place);
  return found.map(({ story }) => story);
}
