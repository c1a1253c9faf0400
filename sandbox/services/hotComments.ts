import { sampleHotComments } from '../comments/sampleHotComments.ts';
import { toArticleSummary } from '../news/articles.ts';
import { createSampleNews, type Published } from '../news/sampleNews.ts';
import { get, post, type Sandbox, type Service } from '../service.ts';
import { type Comment, getCommentStore } from './comments.ts';

/** Number of articles whose hot comments are shown among the recommendations. */
const PROMOTED_ARTICLES = 5;
/** Number of articles per page of the ranking. */
const PAGE = 8;

/** Comments with at least this many likes show the publisher's seal. */
const SEAL_LIKES = 600;

const toHotComment = ({ id, title }: Published, comment: Comment) => ({
  comment_id: comment.id,
  comment_parent_id: comment.parent?.id ?? 0,
  comment_to_user_id: comment.userId,
  comment_category_id: 64,
  comment_user_avatar: comment.author.avatarurlsl,
  username: comment.author.firstName,
  comment_content: comment.text,
  comment_is_seal_available: comment.likes >= SEAL_LIKES ? 1 : 0,
  main_id: id,
  title,
  url: `{website}/article/${id}`,
});

/** The articles with hot comments, in ranking order. */
function getHotCommentRanking(sandbox: Sandbox) {
  const sampleNews = createSampleNews(sandbox.startedAt);
  return [...sampleHotComments].flatMap(([id, samples]) => {
    const story = sampleNews.story(String(id));
    if (!story) return [];
    const thread = getCommentStore(sandbox).getThread(`/article/${id}`);
    const hot = samples.flatMap(
      ([, text]) => thread.find((comment) => comment.text === text) ?? [],
    );
    return [{ story, comments: hot.map((comment) => toHotComment(story, comment)) }];
  });
}

/** The hot comments that are shown among the recommendations. */
export const getPromotedComments = (sandbox: Sandbox) =>
  getHotCommentRanking(sandbox)
    .slice(0, PROMOTED_ARTICLES)
    .map(({ story, comments }) => ({
      id: story.id,
      data: { ...toArticleSummary(story), issueId: 0, comment: comments },
    }));

/** The hot comment ranking. If `articleId` is set, that article comes first. */
export const hotCommentList: Service = (sandbox) => [
  get('news_list_comment', ({ query: { articleId, loadMoreKey } }) => {
    const isRequested = ({ story }: { story: Published }) => String(story.id) === articleId;
    const all = getHotCommentRanking(sandbox);
    const ranked = [...all.filter(isRequested), ...all.filter((one) => !isRequested(one))];
    const start = Number(loadMoreKey ?? 0);
    const next = start + PAGE;
    return {
      result: ranked.slice(start, next).map(({ story, comments }) => ({
        NewsInfo: { id: story.id, data: toArticleSummary(story) },
        CommentInfo: comments,
      })),
      loadMoreKey: next < ranked.length ? String(next) : '',
    };
  }),
];

/** Adds replies to the article's comment thread. */
export const hotCommentReplies: Service = (sandbox) => [
  post('api', ({ body }) => getCommentStore(sandbox).handleOperation(body)),
];
