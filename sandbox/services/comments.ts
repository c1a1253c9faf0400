/*
 * Keeps the comment threads of a sandbox in memory and answers the app's form posts about them.
 * `handleOperation` checks the token, then runs the operation named in `do` with the form and the
 * member id. A thread is filled with samples when its path is first asked for, and is changed in
 * place afterwards. A second map holds the same comment objects by id, so replies, likes and
 * reports find their target without its thread, but only once that thread has been created.
 */
import type { SampleComment } from '../comments/sampleComments.ts';
import {
  articleComments,
  createDefaultComments,
  programmeComments,
} from '../comments/sampleComments.ts';
import { sampleHotComments } from '../comments/sampleHotComments.ts';
import { postComments } from '../guestColumn/postComments.ts';
import { getProfileStore } from '../members.ts';
import { createSampleNews } from '../news/sampleNews.ts';
import { oncePerSandbox, post, respondWithError, type Service } from '../service.ts';
import { decodeJwt } from './auth.ts';

export type Comment = {
  id: number;
  parent?: Comment;
  userId: string;
  author: { readonly firstName: string; readonly avatarurlsl: string };
  text: string;
  /**
   * In whole Unix seconds, not milliseconds.
   */
  writtenAt: number;
  /** Number of likes from sample users. */
  likes: number;
  /**
   * Member ids. The response adds the size of this set to `likes`, so the two must not count the
   * same like.
   */
  likedBy: Set<string>;
  reportedBy: Set<string>;
  /**
   * Newest first, like the threads themselves.
   */
  replies: Comment[];
};

type Form = Readonly<Record<string, string | undefined>>;

/** Error codes of invalid comments. The first match applies. */
const rules: readonly [code: string, (text: string) => boolean][] = [
  ['P0028', (text) => text.length > 1000],
  ['P0018', (text) => text.includes('代开发票')],
  ['P0023', (text) => text.includes('加微信')],
  ['P0022', (text) => /https?:/.test(text)],
];

/**
 * The position determines the id sent to the app, starting at 1, so reordering the list changes
 * the ids.
 */
const reasons = ['垃圾广告', '人身攻击', '不实信息', '淫秽色情', '泄露隐私', '其他原因'];

const createSuccessResponse = (rest: object = {}) => ({ applicationCode: 'P0000', ...rest });
const createErrorResponse = (applicationCode: string) => ({ applicationCode });

/** All comments, grouped into threads by the path of their web page. */
export const getCommentStore = oncePerSandbox((sandbox) => {
  const { startedAt } = sandbox;
  const sampleNews = createSampleNews(startedAt);
  const getProfile = getProfileStore(sandbox);
  // Sample times count back from the start of the sandbox, so they don't depend on when a thread
  // is first requested.
  const now = Math.floor(startedAt.getTime() / 1000);
  const all = new Map<string, Comment>();
  const threads = new Map<string, Comment[]>();

  const add = (comment: Omit<Comment, 'id' | 'likedBy' | 'reportedBy' | 'replies'>) => {
    // Nothing is ever removed from `all`, so its size gives an unused id: 70001, then 70002.
    const id = 70_001 + all.size;
    const added: Comment = {
      ...comment,
      id,
      likedBy: new Set(),
      reportedBy: new Set(),
      replies: [],
    };
    all.set(String(id), added);
    return added;
  };

  const addSampleComments = (
    samples: readonly SampleComment[],
    writtenAt: (at: number) => number,
    parent?: Comment,
  ): Comment[] =>
    samples.map(([username, text, likes = 0, replies = []], at) => {
      // Adds up the character codes, so a username has the same user id and picture in every
      // thread: "ab" gives 1000 + 97 + 98 = 1195. Names with an odd length get no picture.
      const number = 1000 + [...username].reduce((sum, letter) => sum + letter.charCodeAt(0), 0);
      const scene = ['forest', '', 'sea', ''][username.length % 4];
      const comment = add({
        parent,
        userId: `zabro_${number}`,
        author: {
          firstName: username,
          avatarurlsl: scene ? `{sandbox}/media/${scene}/${number}.webp?v=w96r1` : '',
        },
        text,
        writtenAt: Math.round(writtenAt(at)),
        likes,
      });
      // Spreads the replies evenly between their parent and `now`. Two replies to a comment from
      // 60 minutes ago get a step of 20 minutes and are dated 20 and 40 minutes ago.
      const step = (now - comment.writtenAt) / (replies.length + 1);
      // The samples list replies from oldest to newest, hence the reversal. This runs after `add`
      // because each reply needs its parent object.
      comment.replies = addSampleComments(
        replies.toReversed(),
        (before) => now - step * (before + 1),
        comment,
      );
      return comment;
    });

  const getArticleSamples = (path: string) => {
    // Only digits at the very end of the path count as a story id.
    const id = /\d+$/.exec(path)?.[0] ?? '';
    const story = sampleNews.story(id);
    const samples =
      articleComments[id] ?? (story ? createDefaultComments(story.id, story.tags) : []);
    // Hot comments come first and so also get the most recent times in `getThread`.
    return [...(sampleHotComments.get(Number(id)) ?? []), ...samples];
  };

  const getThread = (url: string) => {
    // Ignore the host, as the remote config can change it.
    const path = url.replace(/^https?:\/\/[^/]+/, '');
    const thread = threads.get(path);
    // An empty array is truthy, so a thread without samples is also kept and reused.
    if (thread) return thread;
    const postSamples = postComments[path];
    const samples =
      postSamples ?? (path.startsWith('/programme/') ? programmeComments : getArticleSamples(path));
    // The gaps widen down the thread: the first three comments are 35, 62 and 107 minutes old.
    const sampleThread = addSampleComments(samples, (at) => now - 60 * (26 + 9 * (at + 1) ** 2));
    threads.set(path, sampleThread);
    return sampleThread;
  };

  const toResponseComment = (comment: Comment, userId: string): object => ({
    id: comment.id,
    commentParentId: comment.parent?.id ?? 0,
    commentUserId: comment.userId,
    fansPageId: null,
    username: comment.author.firstName,
    userimg: comment.author.avatarurlsl,
    support: comment.likes + comment.likedBy.size,
    supportUserFlg: comment.likedBy.has(userId),
    commentContent: comment.text,
    commentCreatedAt: comment.writtenAt,
    children: comment.replies.map((reply) => toResponseComment(reply, userId)),
  });

  /** Adds or removes a member's like or report. Fails with `code` if nothing would change. */
  const setMark = (
    marks: Set<string> | undefined,
    member: string,
    shouldBeMarked: boolean,
    code: string,
  ) => {
    // `marks` is undefined if no comment has the requested id.
    if (!marks) return createErrorResponse('P0005');
    if (marks.has(member) === shouldBeMarked) return createErrorResponse(code);
    if (shouldBeMarked) marks.add(member);
    else marks.delete(member);
    return createSuccessResponse();
  };

  const addComment = ({ content = '', parent_id = '', comment_url = '' }: Form, member: string) => {
    // Runs before the parent is looked up, so a forbidden text gets its own code even if the
    // parent doesn't exist.
    const violatedRule = rules.find(([, isViolated]) => isViolated(content));
    if (violatedRule) return createErrorResponse(violatedRule[0]);
    const parent = all.get(parent_id);
    // A `parent_id` of "0" stands for a top-level comment. Ids start at 70001, so it can't match a
    // real one.
    if (!parent && parent_id !== '0') return createErrorResponse('P0005');
    // A reply goes into its parent's list and `comment_url` is ignored. Only top-level comments
    // need the URL.
    const thread = parent?.replies ?? getThread(comment_url);
    const comment = add({
      parent,
      userId: `zabro_${member}`,
      author: getProfile(member),
      text: content,
      writtenAt: Math.floor(Date.now() / 1000),
      likes: 0,
    });
    // Changes the stored array itself, so later pages include the comment. Adding it at the front
    // keeps the newest first.
    thread.unshift(comment);
    return createSuccessResponse({ comment: toResponseComment(comment, member) });
  };

  const getPage = ({ key = '', loadMoreKey, sum }: Form, userId: string) => {
    const thread = getThread(key);
    // `loadMoreKey` is the id of the last comment already sent. If it is missing or unknown,
    // `findIndex` returns -1 and the page starts at 0. As the key is an id and not an offset,
    // comments added at the front meanwhile don't cause repeats.
    const start = thread.findIndex(({ id }) => String(id) === loadMoreKey) + 1;
    const page = thread.slice(start, start + Number(sum));
    // With five comments and a `sum` of 2, the pages start at 0, 2 and 4. The last has one
    // comment, and 4 + 1 < 5 is false, so its key is null.
    const hasMore = start + page.length < thread.length;
    return createSuccessResponse({
      hasMore,
      loadMoreKey: hasMore ? String(page.at(-1)?.id) : null,
      commentList: page.map((comment) => toResponseComment(comment, userId)),
      count: String(thread.reduce((count, { replies }) => count + 1 + replies.length, 0)),
    });
  };

  const publicOperations: Record<string, (form: Form, userId: string) => object> = {
    get_article_comment_info: getPage,
    get_report_category: () =>
      createSuccessResponse({
        reportCategoryList: reasons.map((reportTypeTitle, at) => ({
          id: at + 1,
          reportTypeTitle,
          reportTypeState: reportTypeTitle === '泄露隐私' ? '0' : '1',
        })),
      }),
  };
  const memberOperations: typeof publicOperations = {
    insert_comment_info: addComment,
    support_comment_info: ({ id = '' }, member) =>
      setMark(all.get(id)?.likedBy, member, true, 'P0012'),
    unsupport_comment_info: ({ id = '' }, member) =>
      setMark(all.get(id)?.likedBy, member, false, 'P0013'),
    report_comment_info: ({ comment_id = '' }, member) =>
      setMark(all.get(comment_id)?.reportedBy, member, true, 'P0021'),
  };

  return {
    getThread,
    handleOperation(body: unknown) {
      const form = (body ?? {}) as Form;
      const operation = form.do ?? '';
      // Reports carry the token in a different field from the other operations.
      const token = form.user_id ?? form.report_from_uid;
      // No token at all means a guest with empty claims, who may go on to the public operations. A
      // token that can't be decoded is rejected, even for those.
      const claims = token === undefined ? {} : decodeJwt(token);
      if (!claims || Number(claims.exp ?? Infinity) * 1000 < Date.now())
        return createErrorResponse('P0026');
      const member = String(claims.uId ?? '');
      const runOperation = publicOperations[operation] ?? memberOperations[operation];
      if (!runOperation) return respondWithError(400, `no operation ${operation}`);
      return member || operation in publicOperations
        ? runOperation(form, member)
        : createErrorResponse('P0010');
    },
  };
});

export const comments: Service = (sandbox) => [
  post('', ({ body }) => getCommentStore(sandbox).handleOperation(body)),
];
