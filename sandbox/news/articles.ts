/*
 * Turns sample stories and issues into the objects that the app receives for lists, feeds, article
 * pages and issue pages. Everything builds on `toArticleSummary`: feed entries wrap it, while full
 * articles and issues spread or embed it and add blocks. Article text is written in a small
 * line-based markup, which `createTextBlocks` converts into typed blocks. IDs drive the variety,
 * such as display modes, sponsorship and reaction counts, so a story looks the same on each
 * request. URLs keep the literal placeholders `{sandbox}` and `{website}`.
 */
import { articlesWithoutComments } from '../comments/sampleComments.ts';
import { ORIGINAL } from '../images/sceneImage.ts';
import { CLIP_SECONDS } from '../images/video.ts';
import type { Published, PublishedIssue, SampleNews } from './sampleNews.ts';

/** Returns the fields that an article has in lists. */
export function toArticleSummary(story: Published) {
  const { id, title, kind, section, publishedAt } = story;
  const mainImage = toImage(story);
  // The tag takes precedence over the section, so a shopping guide shows category 442 whichever
  // section it belongs to.
  const isShopGuide = story.tags.includes('选购');
  return {
    articleId: id,
    title,
    publishTime: publishedAt,
    mainCategory: isShopGuide ? '网购攻略' : section.name,
    mainCategoryId: isShopGuide ? 442 : section.channel,
    isSponsored: id % 23 === 0 ? 1 : 0,
    isFeatured: id % 9 === 2 ? 1 : 0,
    contentType: kind === 'photos' ? 'photostory' : 'article',
    displayMode: getCardDisplayMode(story),
    mainImage,
    originalImage: mainImage,
    thumbnails: [mainImage, toImage(story, 1), toImage(story, 2)],
    imageCount: Math.max(1, countImages(story)),
    tags: story.tags.map((tagName, at) => ({ tagId: id * 10 + at, tagName })),
    video: kind === 'video' ? toVideo(story) : null,
  };
}

/** Counts the images in the story's text. If the text has none, counts the images in `detail.blocks`. */
const countImages = ({ body, detail }: Published) =>
  body.filter((line) => line.startsWith('! ')).length ||
  JSON.stringify(detail?.blocks ?? []).split('"cdnUrl"').length - 1;

/**
 * Picks the card layout from the story's kind first, and from its ID only for the remaining kinds.
 * Photo stories alternate between odd and even IDs.
 */
function getCardDisplayMode({ id, kind }: Published) {
  if (kind === 'video') return 'big_image';
  if (kind === 'photos') return id % 2 ? 'three_images' : 'big_image';
  // The remainder selects the display mode. With the divisor 13, all sections and days contain a mix of modes.
  const form = id % 13;
  // Of the 13 remainders, three give a big image, one gives three images and nine give a small
  // image. Story 25001 has remainder 2 and shows three images; story 1004 has remainder 3 and
  // shows a small one.
  return [0, 5, 8].includes(form) ? 'big_image' : form === 2 ? 'three_images' : 'small_image';
}

/**
 * Describes a playable video. The thumbnails depend on the story, not on `videoId`, so several
 * videos in one story share the same still. The duration is the same constant for any ID.
 */
export const toVideo = (
  { id, scene }: Published,
  type = 'self_host_video',
  videoId = `clip-${id}`,
) => ({
  type,
  videoId,
  playerId: 'sandboxvx',
  duration: CLIP_SECONDS,
  thumbnails: {
    defaultQuality: `{sandbox}/media/${scene}/${id}.webp?v=w640r16_9`,
    highQuality: `{sandbox}/media/${scene}/${id}.webp?v=w1280r16_9`,
  },
});

/** Returns an image of a story. Image 0 is the main image. */
const toImage = ({ id, scene }: Published, imageIndex = 0, caption = '') => ({
  mediaId: id * 100 + imageIndex,
  originalWidth: ORIGINAL.width,
  originalHeight: ORIGINAL.height,
  caption,
  cdnUrl: `{sandbox}/media/${scene}/${id}${imageIndex ? `-${imageIndex}` : ''}.webp`,
});

/** Every second video becomes a standalone video. All other stories become articles. */
export const toFeedEntry = (story: Published) =>
  story.kind === 'video' && story.id % 2
    ? { type: 3, data: { articleId: story.id, title: story.title, ...toVideo(story) } }
    : { type: 1, data: toArticleSummary(story) };

/**
 * Builds the full article on top of its list summary. The order of the spreads matters: fields set
 * here replace those of the summary, and `story.detail` comes last, so it can replace any of them,
 * including `blocks`.
 */
export function toArticle(story: Published, sampleNews: SampleNews) {
  const { id, section, kind, publishedAt } = story;
  // A story with its own blocks, such as `coastWalk`, uses them as they are. It then gets neither
  // blocks from `body` nor the generated "related" block.
  const blocks = story.blocks ?? [
    ...createTextBlocks(story),
    createRelatedArticlesBlock(story, sampleNews),
  ];
  return {
    ...toArticleSummary(story),
    authors: [{ publishName: story.author }],
    lastModifyTime: publishedAt + 60,
    detailPageTopDisplay: kind === 'video' ? 'video' : 'image',
    teaser: [story.summary],
    blocks,
    relatedArticles: kind === 'photos' ? getRelatedArticles(story, sampleNews) : [],
    canonicalUrl: getArticleUrl(story),
    categories: [section.name],
    videoChannelId: kind === 'video' ? 4 : '',
    ad: { footnote: id % 23 === 0 },
    blockAd: false,
    blockReaction: false,
    blockComment: articlesWithoutComments.includes(String(id)),
    socialReactions: ['like', 'love', 'wow'].map((reactionId, at) => ({
      reactionId,
      totalCount: (id * (at + 3)) % 97,
    })),
    ...story.detail,
  };
}

const getArticleUrl = ({ id }: Published) => `{website}/article/${id}`;

/**
 * Ranks all other stories by similarity and returns up to six. There is no minimum score, so
 * unrelated stories fill the remaining places. The first three are labelled "pick", the rest
 * "data".
 */
export const getRelatedArticles = (story: Published, { stories }: SampleNews) => {
  // A shared tag counts 3, the same section 2 and the same scene 1. One shared tag therefore
  // equals the same section and scene together, and two shared tags outrank both.
  const getSimilarity = (other: Published) =>
    Number(other.section === story.section) * 2 +
    Number(other.scene === story.scene) +
    other.tags.filter((tag) => story.tags.includes(tag)).length * 3;
  // `filter` returns a new array, so the in-place `sort` doesn't reorder the shared `stories`.
  // Stories with equal scores keep their original order.
  return stories
    .filter((other) => other !== story)
    .sort((one, other) => getSimilarity(other) - getSimilarity(one))
    .slice(0, 6)
    .map((other, at) => ({ source: at < 3 ? 'pick' : 'data', data: toArticleSummary(other) }));
};

/**
 * Takes the first two other stories of the section in list order, without ranking them. If the
 * section has no other story, the block has an empty list.
 */
const createRelatedArticlesBlock = (story: Published, sampleNews: SampleNews) => ({
  blockType: 'related',
  articles: sampleNews.stories
    .filter((other) => other.section === story.section && other !== story)
    .slice(0, 2)
    .map((other) => ({ data: { title: other.title, publishUrl: getArticleUrl(other) } })),
});

type Token = { type: string; content: string; link?: string };

/** Converts paragraphs to article blocks. Adjacent paragraphs and adjacent images share a block. */
function createTextBlocks(story: Published): object[] {
  const blocks: object[] = [];
  let paragraphs: Token[][] = [];
  let images: ReturnType<typeof toImage>[] = [];
  // Moves the collected paragraphs or images into a block. The loop closes one kind before it
  // collects the other, so at most one of the two lists is filled here. A single image becomes an
  // "image" block, two or more a "gallery".
  const close = () => {
    if (paragraphs.length) blocks.push({ blockType: 'text', htmlTokens: paragraphs });
    if (images.length > 1) blocks.push({ blockType: 'gallery', images });
    else if (images[0]) blocks.push({ blockType: 'image', image: images[0] });
    // The pushed block still refers to the old array, so this must assign a new one instead of
    // emptying it.
    paragraphs = [];
    images = [];
  };
  // Shared by all paragraphs of the story, so that a tag is linked once per story and not once per
  // paragraph.
  const unlinked = new Set(story.tags);
  // Keeps counting across blocks. The first image in the text gets index 1, as 0 is the main
  // image.
  let imageIndex = 0;
  for (const line of story.body) {
    // Removes a two-character marker such as "! " or "> ". After "## " a space remains, which is
    // trimmed below. Plain paragraphs have no marker and use `line` instead.
    const text = line.slice(2);
    if (line.startsWith('! ')) {
      if (paragraphs.length) close();
      images.push(toImage(story, ++imageIndex, text));
    } else {
      if (images.length) close();
      if (line.startsWith('> ')) {
        // Ends the current text block first, so that the quote keeps its place between the
        // paragraphs.
        close();
        // "> Take your time——Lin" gives the message "Take your time" and the author "Lin". Without
        // the dash, the author is empty.
        const [message, author = ''] = text.split('——');
        blocks.push({ blockType: 'quote', message, author });
      } else if (line.startsWith('@ ')) {
        close();
        // "@ self_host_video walk" gives a block of that type with the video ID "walk". If the ID
        // is left out, `toVideo` falls back to `clip-<story id>`.
        const [blockType, videoId] = text.split(' ');
        blocks.push({ blockType, ...toVideo(story, blockType, videoId) });
      } else if (line.startsWith('## ')) {
        paragraphs.push([{ type: 'boldText', content: text.trim() }]);
      } else paragraphs.push(splitIntoTextAndLinks(line, unlinked));
    }
  }
  // Adds the paragraphs or images at the end of the text, which no later line has closed.
  close();
  return blocks;
}

/** Links the first mention of a tag to its search results. */
function splitIntoTextAndLinks(line: string, unlinkedTags: Set<string>): Token[] {
  // Tags are tried in the story's order, not by their position in the line. A paragraph gets at
  // most one link, even if it mentions several tags.
  const tag = [...unlinkedTags].find((one) => line.includes(one));
  if (!tag) return [{ type: 'text', content: line }];
  unlinkedTags.delete(tag);
  const at = line.indexOf(tag);
  const link = `{website}/search/${encodeURIComponent(tag)}`;
  // Drops empty parts, for example the text before a tag that starts the line.
  return [
    { type: 'text', content: line.slice(0, at) },
    { type: 'link', content: tag, link },
    { type: 'text', content: line.slice(at + tag.length) },
  ].filter(({ content }) => content);
}

/**
 * Requires at least one story: the first one provides the zone name and the tags of the whole
 * issue.
 */
export function toIssueSummary({ id, title, type, publishedAt, scene, stories }: PublishedIssue) {
  return {
    issueId: id,
    title,
    mainImage: toIssueImage(id, scene, 0),
    zonePublishName: stories[0].section.name,
    ogUrl: `{website}/issue/${id}`,
    issueType: { publishName: type },
    imageCount: 0,
    contentType: 'article',
    publishTime: publishedAt,
    tags: stories[0].tags.map((tagName, at) => ({ tagId: id * 10 + at, tagName })),
    isSponsored: 0,
    isFeatured: id % 3 === 0 ? 1 : 0,
  };
}

/**
 * Unlike `toImage`, adds the index to the file name even if it is 0. Index 0 is the main image, 1
 * the image between the article blocks, and the gallery starts at 2.
 */
const toIssueImage = (issueId: number, scene: string, imageIndex: number, caption = '') => ({
  mediaId: issueId * 100 + imageIndex,
  originalWidth: ORIGINAL.width,
  originalHeight: ORIGINAL.height,
  caption,
  cdnUrl: `{sandbox}/media/${scene}/${issueId}-${imageIndex}.webp`,
});

/** The ID of an issue's "related" block. The app requests the articles of this block page by page. */
export const MORE_BLOCK = 'more';

const toIssueArticles = (stories: Published[]) =>
  stories.map((story) => ({ id: story.id, data: toArticleSummary(story) }));

/** Returns the articles of an issue that are not featured. */
export const getUnfeaturedStories = ({ stories }: PublishedIssue) => stories.slice(2);

/**
 * Splits the stories into two featured ones and the rest, so no article appears in both blocks.
 * The gallery covers all stories, the first video is added if there is one, and the issue's own
 * blocks come last.
 */
export function toIssueResponse(issue: PublishedIssue) {
  const { id, scene, stories, teaser, blocks = [] } = issue;
  const [lead] = stories;
  const film = stories.find(({ kind }) => kind === 'video');
  return {
    ...toIssueSummary(issue),
    teaser,
    blocks: [
      {
        blockType: 'featured',
        title: '编辑推荐',
        articles: toIssueArticles(stories.slice(0, 2)),
      },
      { blockType: 'image', image: toIssueImage(id, scene, 1, lead.summary) },
      {
        blockType: 'related',
        title: '继续阅读',
        // If the block has no ID, the app can't request more of its articles, so the block contains all of them.
        blockId: id % 2 ? MORE_BLOCK : null,
        articles: toIssueArticles(getUnfeaturedStories(issue)),
      },
      {
        blockType: 'gallery',
        title: '图片来自本期各篇报道',
        images: stories.map((story, at) => toIssueImage(id, scene, at + 2, story.title)),
      },
      ...(film ? [{ blockType: 'video', ...toVideo(film) }] : []),
      ...blocks,
    ],
  };
}
