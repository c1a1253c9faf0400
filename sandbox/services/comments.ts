import type { SampleComment } from '../comments/sampleComments.ts';
import {
  articleComments,
  createGenericComments,
  programmeComments,
} from '../comments/sampleComments.ts';
import { sampleHotComments } from '../comments/sampleHotComments.ts';
import { postComments } from '../guestColumn/postComments.ts';
import { getProfileStore } from '../members.ts';
import { createNewsroom } from '../news/newsroom.ts';
import { oncePerSandbox, post, respondWithError, type Service } from '../service.ts';
import { decodeJwt } from './auth.ts';

export type Comment = {
  id: number;
  parent?: Comment;
  userId: string;
  author: { readonly firstName: string; readonly avatarurlsl: string };
  text: string;
  writtenAt: number;
  /** Number of likes from sample users. */
  likes: number;
  likedBy: Set<string>;
  reportedBy: Set<string>;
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

const reasons = ['垃圾广告', '人身攻击', '不实信息', '淫秽色情', '泄露隐私', '其他原因'];

const ok = (rest: object = {}) => ({ applicationCode: 'P0000', ...rest });
const fail = (applicationCode: string) => ({ applicationCode });

/**
 * All comments, in threads by the path of the page that they belong to. Members are identified by the comment
 * token of their profile. Expired tokens are rejected.
 */
export const getCommentStore = oncePerSandbox((sandbox) => {
  const { startedAt } = sandbox;
  const newsroom = createNewsroom(startedAt);
  const readerOf = getProfileStore(sandbox);
  const now = Math.floor(startedAt.getTime() / 1000);
  const all = new Map<string, Comment>();
  const opened = new Map<string, Comment[]>();

  const add = (comment: Omit<Comment, 'id' | 'likedBy' | 'reportedBy' | 'replies'>) => {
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
    remarks: readonly SampleComment[],
    writtenAt: (at: number) => number,
    parent?: Comment,
  ): Comment[] =>
    remarks.map(([username, text, likes = 0, replies = []], at) => {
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
      const step = (now - comment.writtenAt) / (replies.length + 1);
      comment.replies = addSampleComments(
        replies.toReversed(),
        (before) => now - step * (before + 1),
        comment,
      );
      return comment;
    });

  const getArticleSamples = (address: string) => {
    const id = /\d+$/.exec(address)?.[0] ?? '';
    const story = newsroom.story(id);
    const remarks =
      articleComments[id] ?? (story ? createGenericComments(story.id, story.tags) : []);
    return [...(sampleHotComments.get(Number(id)) ?? []), ...remarks];
  };

  const getThread = (url: string) => {
    // Ignore the host, as the remote config can change it.
    const address = url.replace(/^https?:\/\/[^/]+/, '');
    const thread = opened.get(address);
    if (thread) return thread;
    const belowPost = postComments[address];
    const remarks =
      belowPost ??
      (address.startsWith('/programme/') ? programmeComments : getArticleSamples(address));
    const made = addSampleComments(remarks, (at) => now - 60 * (26 + 9 * (at + 1) ** 2));
    opened.set(address, made);
    return made;
  };

  const toResponseComment = (comment: Comment, reader: string): object => ({
    id: comment.id,
    commentParentId: comment.parent?.id ?? 0,
    commentUserId: comment.userId,
    fansPageId: null,
    username: comment.author.firstName,
    userimg: comment.author.avatarurlsl,
    support: comment.likes + comment.likedBy.size,
    supportUserFlg: comment.likedBy.has(reader),
    commentContent: comment.text,
    commentCreatedAt: comment.writtenAt,
    children: comment.replies.map((reply) => toResponseComment(reply, reader)),
  });

  /** Adds or removes a member's like or report. If nothing would change, it fails with `code`. */
  const setMark = (
    marks: Set<string> | undefined,
    member: string,
    wanted: boolean,
    code: string,
  ) => {
    if (!marks) return fail('P0005');
    if (marks.has(member) === wanted) return fail(code);
    if (wanted) marks.add(member);
    else marks.delete(member);
    return ok();
  };

  const write = ({ content = '', parent_id = '', comment_url = '' }: Form, member: string) => {
    const broken = rules.find(([, breaks]) => breaks(content));
    if (broken) return fail(broken[0]);
    const parent = all.get(parent_id);
    if (!parent && parent_id !== '0') return fail('P0005');
    const thread = parent?.replies ?? getThread(comment_url);
    const comment = add({
      parent,
      userId: `zabro_${member}`,
      author: readerOf(member),
      text: content,
      writtenAt: Math.floor(Date.now() / 1000),
      likes: 0,
    });
    thread.unshift(comment);
    return ok({ comment: toResponseComment(comment, member) });
  };

  const read = ({ key = '', loadMoreKey, sum }: Form, reader: string) => {
    const thread = getThread(key);
    const start = thread.findIndex(({ id }) => String(id) === loadMoreKey) + 1;
    const page = thread.slice(start, start + Number(sum));
    const hasMore = start + page.length < thread.length;
    return ok({
      hasMore,
      loadMoreKey: hasMore ? String(page.at(-1)?.id) : null,
      commentList: page.map((comment) => toResponseComment(comment, reader)),
      count: String(thread.reduce((count, { replies }) => count + 1 + replies.length, 0)),
    });
  };

  const forAll: Record<string, (form: Form, reader: string) => object> = {
    get_article_comment_info: read,
    get_report_category: () =>
      ok({
        reportCategoryList: reasons.map((reportTypeTitle, at) => ({
          id: at + 1,
          reportTypeTitle,
          reportTypeState: reportTypeTitle === '泄露隐私' ? '0' : '1',
        })),
      }),
  };
  const forMembers: typeof forAll = {
    insert_comment_info: write,
    support_comment_info: ({ id = '' }, member) =>
      setMark(all.get(id)?.likedBy, member, true, 'P0012'),
    unsupport_comment_info: ({ id = '' }, member) =>
      setMark(all.get(id)?.likedBy, member, false, 'P0013'),
    report_comment_info: ({ comment_id = '' }, member) =>
      setMark(all.get(comment_id)?.reportedBy, member, true, 'P0021'),
  };

  return {
    getThread,
    answer(body: unknown) {
      const form = (body ?? {}) as Form;
      const operation = form.do ?? '';
      const token = form.user_id ?? form.report_from_uid;
      const claims = token === undefined ? {} : decodeJwt(token);
      if (!claims || Number(claims.exp ?? Infinity) * 1000 < Date.now()) return fail('P0026');
      const member = String(claims.uId ?? '');
      const answer = forAll[operation] ?? forMembers[operation];
      if (!answer) return respondWithError(400, `no operation ${operation}`);
      return member || operation in forAll ? answer(form, member) : fail('P0010');
    },
  };
});

export const comments: Service = (sandbox) => [
  post('', ({ body }) => getCommentStore(sandbox).answer(body)),
];
