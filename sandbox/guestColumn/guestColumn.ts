import { ORIGINAL } from '../images/sceneImage.ts';
import { allBloggers, type Blogger } from './bloggers.ts';
import { type Post, posts } from './posts.ts';

const HOUR = 3_600_000;

const getAvatarUrl = ({ id, face }: Blogger) =>
  face ? `{sandbox}/media/${face}/blogger-${id}.webp?v=w120r1` : '';

/** Splits a post into blocks with an image, a text, or both. */
function createPostBlocks({ id, scene, body }: Post) {
  const blocks: { blockType: string; images?: object; htmlTokens?: string }[] = [];
  for (const [at, line] of (body ?? []).entries()) {
    const last = blocks.at(-1);
    if (line.startsWith('! ')) {
      const images = {
        // Image IDs are unique across all content.
        mediaId: 7_000_000 + (id % 1000) * 100 + at,
        originalWidth: ORIGINAL.width,
        originalHeight: ORIGINAL.height,
        caption: line.slice(2),
        cdnUrl: `{sandbox}/media/${scene}/post-${id}-${at}.webp`,
      };
      blocks.push({ blockType: 'imgtxt', images });
    } else if (last?.images && !last.htmlTokens) last.htmlTokens = line;
    else blocks.push({ blockType: 'text', htmlTokens: line });
  }
  return blocks;
}

/** The posts in the format of the guest column's API. */
export function createSamplePosts(publishedBefore: Date) {
  const published = posts.map(({ id, title, by, column, tags, scene }, at) => ({
    id,
    title,
    userId: by.id,
    userName: by.name,
    userImg: getAvatarUrl(by),
    userIntroduce: by.introduction,
    createTime: new Date(publishedBefore.getTime() - (5 + at * 31) * HOUR)
      .toISOString()
      .slice(0, 19)
      .replace('T', ' '),
    tag: tags.join(),
    catName: column,
    url: `{website}/post-${id}.html`,
    zlkImg: '',
    smallImg: scene ? `{sandbox}/media/${scene}/post-${id}.webp?v=w320r4_3` : '',
    img: scene ? `{sandbox}/media/${scene}/post-${id}.webp` : '',
  }));
  return {
    published,
    /** Finds a post by the URL of its web page. */
    findByUrl: (url: string) => published.find(({ id }) => url.endsWith(`/post-${id}.html`)),
    /** Returns an array with the post and its text, or an empty array if the post does not exist. */
    getPostDetail(articleId: string | undefined) {
      const post = posts.find(({ id }) => String(id) === articleId);
      if (!post) return [];
      const { body, blockComment, blockReaction } = post;
      const listed = published.find(({ id }) => id === post.id);
      return [{ ...listed, blockComment, blockReaction, blocks: body && createPostBlocks(post) }];
    },
  };
}

const toBloggerResponse = (blogger: Blogger) => ({
  id: blogger.id,
  userName: blogger.name,
  userImg: getAvatarUrl(blogger),
  userIntroduce: blogger.introduction,
  messageNum: blogger.newPostCount,
});

/** Member 7 follows many bloggers and has no fans. Other members follow a few bloggers and have a few fans. */
export const listFollowsAndFans = (memberId: string) => ({
  follows: (memberId === '7' ? allBloggers : allBloggers.slice(2, 5)).map(toBloggerResponse),
  fans: (memberId === '7' ? [] : allBloggers.slice(4, 9)).map(toBloggerResponse),
});
