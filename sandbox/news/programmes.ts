/*
 * Presents ordinary news stories as episodes of video programmes. A programme has no stories of
 * its own: it names sections, and stories from those sections become its episodes. `toEpisode`
 * goes the other way, from a story to its programme, and combines the article's fields from
 * `toArticle` with video data and a list of further episodes made by `toEpisodeSummary`.
 */
import { CLIP_SECONDS } from '../images/video.ts';
import { toArticle } from './articles.ts';
import type { Published, SampleNews } from './sampleNews.ts';

type Programme = {
  /** The programme's ID. If it starts with "plumets", the app treats the programme as news. */
  code: string;
  title: string;
  /**
   * Must be "#" and six lower-case hex digits, because the digits become part of the heading
   * image's name and `heading` accepts no other form.
   */
  color: string;
  /**
   * May be empty, as for "weekend".
   */
  host: string;
  /** Names of news sections. The stories in these sections are the episodes of the video programme. */
  sections: string[];
};

/**
 * `toEpisode` takes the first programme that lists a story's section. If two programmes shared a
 * section, its stories would open under the earlier one.
 */
export const programmes: Programme[] = [
  {
    code: 'plumetsnight',
    title: '今晚焦点',
    color: '#1966ff',
    host: '苏晚',
    sections: ['中国', '国际', '社会'],
  },
  { code: 'vantrels', title: '慢慢聊', color: '#f64539', host: '陆一帆', sections: ['文化'] },
  { code: 'weekend', title: '周末出发', color: '#f4a519', host: '', sections: ['旅游'] },
];

/**
 * Filtering keeps the order of `stories`, so episodes come newest first.
 */
export const getEpisodes = ({ sections }: Programme, { stories }: SampleNews) =>
  stories.filter(({ section }) => sections.includes(section.name));

/**
 * "#1966ff" with the icon "film" gives "film-1966ff", since a "#" would start a fragment in the
 * URL.
 */
const getHeadingImageUrl = ({ color }: Programme, iconName: string) =>
  `{sandbox}/media/heading/${iconName}-${color.slice(1)}.webp`;

export const toCategory = (programme: Programme) => ({
  code: programme.code,
  title: programme.title,
  color: programme.color,
  sectionHotHeader: getHeadingImageUrl(programme, 'film'),
  sectionCommentHeader: getHeadingImageUrl(programme, 'comment'),
  sectionRecommendationHeader: getHeadingImageUrl(programme, 'film'),
});

/**
 * Summary and full episode both use this, so they name the same video.
 */
const getVideoId = ({ id }: Published) => `episode-${id}`;
const getThumbnailUrl = ({ scene, id }: Published) =>
  `{sandbox}/media/${scene}/film-${id}.webp?v=w640r16_9`;

/** Returns a list item for an episode. It has fewer fields than the response for a single episode. */
export const toEpisodeSummary = ({ title: category, host }: Programme, story: Published) => ({
  articleId: story.id,
  article_id: story.id,
  video_id: getVideoId(story),
  player_id: 'sandboxvx',
  video_type: 'self_host_video',
  category,
  host,
  title: story.title,
  cover: getThumbnailUrl(story),
  thumbnail: getThumbnailUrl(story),
  duration: CLIP_SECONDS,
  publish_start_date: new Date(story.publishedAt * 1000).toISOString().slice(0, 10),
});

/**
 * Returns undefined for a story whose section belongs to no programme, such as 财经. Callers must
 * handle that.
 */
export function toEpisode(story: Published, sampleNews: SampleNews) {
  const programme = programmes.find(({ sections }) => sections.includes(story.section.name));
  if (!programme) return;
  const { code, title, color, host } = programme;
  const { sectionCommentHeader, sectionRecommendationHeader } = toCategory(programme);
  // Serves as the episode's address in both `comment` and `commentUrl`.
  const url = `{website}/programme/${code}/${story.id}`;
  const { mainCategory, mainCategoryId, authors, teaser, blocks } = toArticle(story, sampleNews);
  // The recommendations leave out the story by object identity, so `story` must come from the same
  // `sampleNews`; a copy would be recommended to itself. At most seven remain. IDs divisible by
  // 23, such as 1012 = 44 × 23, are marked as sponsored and get a footnote.
  return {
    articleId: story.id,
    title: story.title,
    mainCategory,
    mainCategoryId,
    video: {
      type: 'self_host_video',
      videoId: getVideoId(story),
      playerId: 'sandboxvx',
      duration: CLIP_SECONDS,
      thumbnail: getThumbnailUrl(story),
    },
    videoChannelId: 4,
    host,
    authors,
    teaser,
    blocks,
    publishTime: story.publishedAt,
    lastmodifyTime: story.publishedAt + 60,
    isSponsored: story.id % 23 === 0,
    hasFootnote: story.id % 23 === 0,
    sectionCategory: { code, title, color },
    sectionCommentHeader,
    sectionRecommendationHeader,
    sectionRecommendation: getEpisodes(programme, sampleNews)
      .filter((other) => other !== story)
      .slice(0, 7)
      .map((other) => toEpisodeSummary(programme, other)),
    comment: { categoryId: 71, url },
    commentUrl: url,
  };
}
