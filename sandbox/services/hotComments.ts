import { hotRemarks } from '../comments/sampleHotComments.ts';
import { summary } from '../news/articles.ts';
import { openNewsroom, type Published } from '../news/newsroom.ts';
import { get, post, type Sandbox, type Service } from '../service.ts';
import { type Comment, openComments } from './comments.ts';

/** How many articles the recommendations take from the top of the ranking, and how many a page has. */
const PROMOTED = 5;
const PAGE = 8;

/** From so many likes on a comment carries the publisher's seal. */
const SEALED = 600;

const hotComment = ({ id, title }: Published, comment: Comment) => ({
  comment_id: comment.id,
  comment_parent_id: comment.parent?.id ?? 0,
  comment_to_user_id: comment.userId,
  comment_category_id: 64,
  comment_user_avatar: comment.writer.avatarurlsl,
  username: comment.writer.firstName,
  comment_content: comment.text,
  comment_is_seal_available: comment.likes >= SEALED ? 1 : 0,
  main_id: id,
  title,
  url: `{website}/article/${id}`,
});

/** The articles whose readers say the best things, each with these comments. */
function ranking(sandbox: Sandbox) {
  const newsroom = openNewsroom(sandbox.startedAt);
  return [...hotRemarks].flatMap(([id, remarks]) => {
    const story = newsroom.story(String(id));
    if (!story) return [];
    const thread = openComments(sandbox).threadOf(`/article/${id}`);
    const hot = remarks.flatMap(
      ([, text]) => thread.find((comment) => comment.text === text) ?? [],
    );
    return [{ story, comments: hot.map((comment) => hotComment(story, comment)) }];
  });
}

/** What stands between the recommendations. */
export const promotedComments = (sandbox: Sandbox) =>
  ranking(sandbox)
    .slice(0, PROMOTED)
    .map(({ story, comments }) => ({
      id: story.id,
      data: { ...summary(story), issueId: 0, comment: comments },
    }));

/** The ranking begins with the article that it is asked for. */
export const hotCommentList: Service = (sandbox) => [
  get('news_list_comment', ({ query: { articleId, loadMoreKey } }) => {
    const isAskedFor = ({ story }: { story: Published }) => String(story.id) === articleId;
    const all = ranking(sandbox);
    const ranked = [...all.filter(isAskedFor), ...all.filter((one) => !isAskedFor(one))];
    const start = Number(loadMoreKey ?? 0);
    const next = start + PAGE;
    return {
      result: ranked.slice(start, next).map(({ story, comments }) => ({
        NewsInfo: { id: story.id, data: summary(story) },
        CommentInfo: comments,
      })),
      loadMoreKey: next < ranked.length ? String(next) : '',
    };
  }),
];

/** Replies end up in the thread of their article. */
export const hotCommentReplies: Service = (sandbox) => [
  post('api', ({ body }) => openComments(sandbox).answer(body)),
];
