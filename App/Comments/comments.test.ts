import AsyncStorage from '@react-native-async-storage/async-storage';
import { account } from '@/Account/feature';
import { MyProfileActions } from '@/Account/Profile/MyProfileRedux';
import { AuthActions } from '@/Account/SignOn/AuthRedux';
import { AppActions } from '@/Backend/AppRedux';
import { createJwt, fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { decryptText, encryptText } from '@/Platform/Storage/encryption';
import { storage } from '@/Platform/Storage/storage';
import type { Action } from '@/Store/action';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import type { StoreState } from '@/Store/state';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';
import { CommentActions } from './CommentRedux';
import type { CommentRenderObject } from './CommentRenderObject';
import {
  commentCountSelector,
  commentIdsSelector,
  commentSelector,
  isCommentLoadErrorSelector,
} from './CommentSelectors';
import { DraftActions, HOT_COMMENT_FIELD } from './DraftRedux';
import { getSavedDraft, getSavedHotReply } from './drafts';
import { comments } from './feature';
import { parseHotComment } from './hot/HotComment';
import { HotCommentActions, type HotCommentTarget } from './hot/HotCommentRedux';
import { ReportActions } from './ReportRedux';

const { setArticleDetailAction, deleteScreenState } = ArticleDetailActions;

beforeEach(() => AsyncStorage.clear());

const server = fakeServer();
beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());
const article = { articleId: '7', title: '灯塔', commentUrl: 'https://news.example/article/7' };
const written = (id: number, rest = {}) => ({
  id,
  commentUserId: 'zabro_9',
  commentContent: `第${id}条`,
  support: 4,
  supportUserFlg: false,
  ...rest,
});
const page = (...commentList: object[]) => ({
  applicationCode: 'P0000',
  hasMore: true,
  loadMoreKey: 'next',
  count: String(commentList.length),
  commentList,
});
const says = (applicationCode: string) => ({ body: { applicationCode } });

type Form = Record<string, string>;
type Answer = ReturnType<typeof says> | { status: number } | { body: object };

/** Signs in member 7 and loads the comments 1 and 2. `answers` contains the responses by operation. */
async function start(answers: Record<string, (form: Form) => Answer | Promise<Answer>> = {}) {
  const others = withSlicesOnly(backend, components, i18n, navigation);
  const app = await startApp(account, comments, others);
  const { run, getState } = app;
  server.requests.length = 0;
  server.respond = async ({ service, body }) => {
    if (service === 'VX_PROFILE_API')
      return { body: { result: { account: { tokens: { comment: 'me' } } } } };
    const form = body as Form;
    const answer = answers[form.do ?? ''];
    if (answer) return answer(form);
    return { body: page(written(1), written(2, { children: [written(3)] })) };
  };
  await run(AuthActions.authLogIn({ authorization: createJwt({ uId: 7 }) }));
  const front = getState().navigation.currentRouteKey ?? '';
  await run(
    CommentActions.commentListRequest(article, true),
    setArticleDetailAction(front, { type: 'idle' }),
  );
  const shown = () =>
    commentIdsSelector(getState())('7').flatMap((id) => commentSelector(getState())(id) ?? []);
  return {
    ...app,
    shown,
    at: (index: number) => {
      const comment = shown()[index];
      if (!comment) throw new Error('no such comment');
      return comment;
    },
    front,
    bar: (key = front) => articleDetailActionSelector(getState())(key),
    /** The saved drafts below the article, by owner. */
    unsent: () =>
      Object.fromEntries(
        getState().drafts.entries.flatMap(({ owner, fieldId, draft, status }) =>
          fieldId === '7' && status === 'saved' ? [[owner, draft]] : [],
        ),
      ),
    toast: () => getState().toastr.currentMessage.message,
    sent: (operation: string) =>
      server.requests.flatMap(({ body }) => {
        const form = (body ?? {}) as Form;
        return form.do === operation ? [form] : [];
      }),
  };
}

const hotComment = (comment_id: number): HotCommentTarget => ({
  ...parseHotComment({ comment_id }),
  articleId: '7',
});

/** A response that is delayed until `letGo` is called. */
function held(answer: Answer) {
  const { promise: gone, resolve: letGo } = Promise.withResolvers<void>();
  return { answer: () => gone.then(() => answer), letGo };
}

test('a thread is read page by page, and forms arrive in the order of the service', async () => {
  const { run, shown, getState, sent } = await start();
  await run(AuthActions.authLogout());
  await run(CommentActions.commentListRequest(article, false));
  await run(CommentActions.commentListRequest(article, true));
  const fields = (form: Form | undefined) =>
    Object.entries(form ?? {}).map((pair) => pair.join('='));
  const [first, more, again] = sent('get_article_comment_info').map(fields);
  const rest = ['do=get_article_comment_info', 'form_category_id=64'];
  const key = `key=${article.commentUrl}`;
  expect(first).toEqual(['access_token=-', 'user_id=me', key, 'loadMoreKey=', 'sum=3', ...rest]);
  expect(more).toEqual(['access_token=-', key, 'loadMoreKey=next', 'sum=10', ...rest]);
  expect(again).toEqual(['access_token=-', key, 'loadMoreKey=', 'sum=3', ...rest]);
  expect(shown().map(({ id }) => id)).toEqual(['1', '2']);
  expect(commentCountSelector(getState())('7')).toBe(2);
});

test('a page that cannot be read leaves the comments, one comment that cannot is left out', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const bodies = [page(written(1), { id: 5 }), { applicationCode: 'P0000' }];
  const { run, shown, getState, toast } = await start({
    get_article_comment_info: () => ({ body: bodies.shift() ?? {} }),
  });
  expect(toast()).toBeUndefined();
  await run(CommentActions.commentListRequest(article, true));
  expect(shown().map(({ id }) => id)).toEqual(['1']);
  expect(getState().comments.articleComments.get('7')?.isFetchingComments).toBe(false);
  expect(toast()?.toastrType).toBe('ERROR');
});

test('comments that are refused are missing, but not where the service has said that there are none', async () => {
  const refused = { status: 503 };
  let answer: Answer = refused;
  const { run, getState } = await start({ get_article_comment_info: () => answer });
  const isMissing = () => isCommentLoadErrorSelector(getState())('7');
  expect(isMissing()).toBe(true);
  for (answer of [{ body: { ...page(), hasMore: false } }, refused]) {
    await run(CommentActions.commentListRequest(article, true));
    expect(isMissing()).toBe(false);
  }
});

test('while servers are in trouble, comments that are asked for again ask for the profile once', async () => {
  const { run } = await start();
  await run(MyProfileActions.commentTokenLost());
  server.requests = [];
  server.respond = () => ({ status: 503 });
  await run(CommentActions.commentListRequest(article, true));
  const asked = server.requests.map(({ service }) => service).toSorted();
  const sixTimes = (service: string) => Array(6).fill(service);
  expect(asked).toEqual([...sixTimes('COMMENT_API'), ...sixTimes('VX_PROFILE_API')]);
});

test('a page from where the thread stood before the settings came is asked for again where they say', async () => {
  const before = held({ body: page(written(1)) });
  const answers = [{ body: page(written(1)) }, before.answer()];
  const { run, begin, shown, sent } = await start({
    get_article_comment_info: () => answers.shift() ?? { body: page(written(2)) },
  });
  await begin(CommentActions.commentListRequest({ articleId: '7', title: '灯塔' }, true));
  await begin(AppActions.loadAppConfigSuccess({ webHost: 'news.example' }));
  before.letGo();
  await run();
  expect(shown().map(({ id }) => id)).toEqual(['2']);
  expect(sent('get_article_comment_info').at(-1)?.key).toBe(article.commentUrl);
});

test('of the threads that were left the last fifteen stay, with those that are open', async () => {
  const { run, getState } = await start({
    get_article_comment_info: ({ key = '' }) => ({ body: page(written(Number(key))) }),
  });
  const { openThread, closeThread, commentListRequest } = CommentActions;
  const open = (id: string) =>
    run(openThread(id), commentListRequest({ articleId: id, title: '灯塔', commentUrl: id }, true));
  // Open one article on two screens, then close one of them.
  await open('101');
  await run(openThread('101'), closeThread('101'));
  const read = Array.from({ length: 20 }, (_, at) => String(at + 1));
  for (const id of [...read, '6', '21']) {
    await open(id);
    await run(closeThread(id));
  }
  const { articleComments, commentMap } = getState().comments;
  const kept = ['101', ...read.slice(7), '6', '21'];
  expect([...articleComments.keys()].sort()).toEqual(kept.toSorted());
  expect([...commentMap.keys()].sort()).toEqual(kept.toSorted());
});

const ERROR = { type: 'comment', text: '好' };
const SUCCESS = { type: 'successComment' };
const UNKNOWN = '没有收到回应，可能已经送达';
test.each<[string, () => Answer, number, object, string | undefined, number]>([
  [
    'taken',
    () => ({ body: { applicationCode: 'P0000', comment: written(8) } }),
    1,
    SUCCESS,
    undefined,
    3,
  ],
  ['taken without being told back', () => says('P0000'), 1, SUCCESS, undefined, 2],
  [
    'held back for approval',
    () => says('P0022'),
    1,
    SUCCESS,
    '评论需要审核，审核通过后才能正常显示',
    2,
  ],
  ['refused for a word', () => says('P0018'), 1, ERROR, '评论中含有禁止发布的敏感词', 2],
  ['refused by a broken server', () => ({ status: 500 }), 6, ERROR, '发生错误，请重试', 2],
  ['lost at the gateway', () => ({ status: 504 }), 1, ERROR, UNKNOWN, 2],
])('a comment that is %s', async (_, answer, posts, bar, text, count) => {
  const app = await start({ insert_comment_info: answer });
  await app.run(CommentActions.addCommentRequest(article, '好'));
  expect(app.sent('insert_comment_info')).toHaveLength(posts);
  expect(app.bar()).toMatchObject(bar);
  expect(app.toast()?.title).toBe(text);
  expect(app.shown()).toHaveLength(count);
});

describe('a comment whose answer is lost', () => {
  const own = written(8, { commentUserId: 'zabro_7', commentContent: '好', commentCreatedAt: 20 });
  const others = [
    written(5, { commentContent: '好' }),
    written(6, { commentUserId: 'zabro_7' }),
    { ...own, id: 4, commentCreatedAt: 10 },
  ];
  const lose = async (...thread: object[]) => {
    const held = [...thread];
    const app = await start({
      insert_comment_info: () => Promise.reject(new Error('connection lost')),
      get_article_comment_info: () => ({ body: page(...held, written(1), written(2)) }),
    });
    return { ...app, held, send: () => app.run(CommentActions.addCommentRequest(article, '好')) };
  };

  test('has arrived when it stands in the thread, with a reply as well', async () => {
    const { send, held, bar, toast, shown, sent, run, at, getState } = await lose();
    held.push(own);
    await send();
    expect(bar()).toMatchObject({ type: 'successComment', newComment: { id: '8' } });
    expect(shown().map(({ id }) => id)).toEqual(['8', '1', '2']);
    expect(commentCountSelector(getState())('7')).toBe(3);
    held.unshift({ ...written(1), children: [{ ...own, id: 9, commentParentId: 1 }] });
    await run(CommentActions.addCommentRequest(article, '好', at(1)));
    expect(bar()).toMatchObject({ type: 'successReply', newComment: { id: '9' } });
    expect(sent('insert_comment_info')).toHaveLength(2);
    expect(toast()).toBeUndefined();
  });

  test('may have arrived otherwise, and its draft go when it turns up', async () => {
    const { send, held, bar, toast, getState, run } = await lose(own);
    held.push(...others);
    await send();
    expect(bar()).toEqual(ERROR);
    expect(toast()?.title).toBe(UNKNOWN);
    const arrived = () => getState().comments.articleComments.get('7')?.foundComment;
    await jest.advanceTimersByTimeAsync(5000);
    await run();
    expect(arrived()).toBeUndefined();
    held.push({ ...own, id: 9 });
    await jest.advanceTimersByTimeAsync(15_000);
    await run();
    expect(arrived()).toEqual({ content: '好' });
  });
});

test('what the reader does while the thread comes anew is not undone by it', async () => {
  const slow = held({ body: page(written(2, { children: [written(3)] }), written(1)) });
  const own = { applicationCode: 'P0000', comment: written(8) };
  const reply = { applicationCode: 'P0000', comment: written(9, { commentParentId: 2 }) };
  const posts = [own, reply];
  const answers = [{ body: page(written(1), written(2, { children: [written(3)] })) }];
  const { run, begin, at, shown, getState } = await start({
    insert_comment_info: () => ({ body: posts.shift() ?? {} }),
    support_comment_info: () => says('P0000'),
    get_article_comment_info: () => answers.shift() ?? slow.answer(),
  });
  await run(CommentActions.likeCommentRequest(at(0)));
  await begin(
    CommentActions.commentListRequest(article, true),
    CommentActions.addCommentRequest(article, '好'),
    CommentActions.addCommentRequest(article, '好', at(1)),
    CommentActions.likeCommentRequest(at(1)),
  );
  slow.letGo();
  await run();
  expect(shown().map(({ id }) => id)).toEqual(['8', '2', '1']);
  expect(at(1)).toMatchObject({ likeCount: 5, liked: true, replies: [{ id: '9' }, { id: '3' }] });
  expect(commentCountSelector(getState())('7')).toBe(4);
});

test('a reply stands first among the others, and draws nothing else again', async () => {
  const reply = { applicationCode: 'P0000', comment: written(8, { commentParentId: 2 }) };
  const { run, at, sent, getState } = await start({ insert_comment_info: () => ({ body: reply }) });
  const [first, second] = [at(0), at(1)];
  await run(CommentActions.addCommentRequest(article, '好', second));
  expect(sent('insert_comment_info')).toMatchObject([{ to_user_id: '0', parent_id: '2' }]);
  expect(at(1).replies.map(({ id }) => id)).toEqual(['8', '3']);
  expect(at(1).replies[1]).toBe(second.replies[0]);
  expect(at(0)).toBe(first);
  expect(commentCountSelector(getState())('7')).toBe(3);
});

test.each(['P0000', 'P0018'])(
  'who leaves while a comment is sent finds nothing disturbed after %s',
  async (code) => {
    const slow = held({ body: { applicationCode: code, comment: written(8) } });
    const { run, begin, bar, front, getState, unsent } = await start({
      insert_comment_info: slow.answer,
    });
    await begin(CommentActions.addCommentRequest(article, '好'));
    expect(bar()).toEqual({ type: 'pendingComment' });
    const draft = { type: 'comment' } as const;
    await begin(deleteScreenState(front), setArticleDetailAction('other', draft));
    slow.letGo();
    await run();
    expect(getState().ui.articleDetail.toJS()).toEqual({ other: draft });
    expect(unsent()).toEqual(code === 'P0000' ? {} : { 7: { type: 'comment', text: '好' } });
  },
);

test('a bar that comes late on a screen below hears nothing of what is sent above it', async () => {
  const { run, bar } = await start({ insert_comment_info: () => says('P0000') });
  await run(setArticleDetailAction('below', { type: 'idle' }));
  await run(CommentActions.addCommentRequest(article, '好'));
  expect([bar(), bar('below')]).toEqual([SUCCESS, { type: 'idle' }]);
});

test('a report that is refused when the reader has left waits for him as well', async () => {
  const slow = held(says('P0021'));
  const { run, begin, at, front, unsent } = await start({ report_comment_info: slow.answer });
  const reportCommentType = { id: '1', title: '垃圾广告' };
  const comment = at(0);
  await begin(ReportActions.reportCommentRequest(comment, reportCommentType, '重复发布'));
  await begin(deleteScreenState(front));
  slow.letGo();
  await run();
  const draft = { type: 'report', comment, reportCommentType, text: '重复发布' };
  expect(unsent()).toEqual({ 7: draft });
});

test('an answer to a hot comment that is refused when its bar is closed waits for him as well', async () => {
  const slow = held(says('P0018'));
  const { run, begin, getState } = await start({ insert_comment_info: slow.answer });
  const comment = hotComment(1);
  await begin(HotCommentActions.addHotCommentRequest('好', comment));
  await begin(HotCommentActions.setHotCommentAction({ type: 'idle' }));
  slow.letGo();
  await run();
  expect(getSavedHotReply(getState(), comment)?.text).toBe('好');
});

test('an answer to a hot comment that is refused under another screen waits for him after the next sign-in', async () => {
  const { run, getState } = await start({ insert_comment_info: () => says('P0018') });
  const comment = hotComment(1);
  await run(HotCommentActions.addHotCommentRequest('好', comment));
  await run(AuthActions.authLogout());
  expect(getSavedHotReply(getState(), comment)).toBeUndefined();
  await run(AuthActions.authLogIn({ authorization: createJwt({ uId: 7 }) }));
  expect(getSavedHotReply(getState(), comment)?.text).toBe('好');
});

test('right after a sign-in a comment waits for the token with which it is accepted', async () => {
  const { run, sent } = await start({ insert_comment_info: () => says('P0000') });
  await run(AuthActions.authLogout());
  await run(
    AuthActions.authLogIn({ authorization: createJwt({ uId: 7 }) }),
    CommentActions.addCommentRequest(article, '好'),
  );
  expect(sent('insert_comment_info')).toMatchObject([{ user_id: 'me' }]);
});

describe('likes', () => {
  const { likeCommentRequest, unlikeCommentRequest } = CommentActions;
  const held = (likeCount: number, liked: boolean) => ({ likeCount, liked });

  test.each<[string, string[], object]>([
    ['accepted', ['P0000'], held(5, true)],
    ['known already', ['P0012'], held(5, true)],
    ['refused', ['P0009'], held(4, false)],
    ['refused, then taken back', ['P0009', 'P0013'], held(4, false)],
    ['refused, and its end too', ['P0009', 'P0009'], held(4, false)],
    ['accepted, its end refused', ['P0000', 'P0009'], held(5, true)],
    ['refused at first', ['P0009', 'P0013', 'P0000'], held(5, true)],
  ])('a like that is %s', async (_, codes, expected) => {
    const left = [...codes];
    const answer = () => says(left.shift() ?? '');
    const { run, at, sent } = await start({
      support_comment_info: answer,
      unsupport_comment_info: answer,
    });
    const taps = codes.map((_, tap) => tap % 2 === 0);
    const { id, userId } = at(0);
    await run(
      ...taps.map((isLike, tap) => {
        const comment = { ...at(0), liked: tap % 2 === 1 };
        return isLike ? likeCommentRequest(comment) : unlikeCommentRequest(comment);
      }),
    );
    expect(at(0)).toMatchObject(expected);
    expect(sent('support_comment_info')[0]).toMatchObject({ id, form_user_id: userId });
    expect(left).toEqual([]);
  });

  test('of two comments only the refused like goes back', async () => {
    const { run, at } = await start({
      support_comment_info: ({ id }) => says(id === '1' ? 'P0009' : 'P0000'),
    });
    await run(likeCommentRequest(at(0)), likeCommentRequest(at(1)));
    expect([at(0), at(1)]).toMatchObject([held(4, false), held(5, true)]);
  });
});

test('reasons for a report: those that are offered, until the service gives others', async () => {
  const reason = (id: number, reportTypeState: unknown) => ({
    id,
    reportTypeTitle: '垃圾广告',
    reportTypeState,
  });
  const answers = [
    { body: { applicationCode: 'P0000', types: [reason(1, '1'), reason(2, '0'), reason(3, 1)] } },
    says('P0002'),
  ];
  const { run, getState } = await start({
    get_report_category: () => answers.shift() ?? { status: 500 },
  });
  for (const _ of answers.slice()) await run(ReportActions.getReportCommentTypesRequest());
  expect(answers).toEqual([]);
  expect(getState().report.reportCommentTypes).toEqual([{ id: '1', title: '垃圾广告' }]);
});

test.each([
  ['P0000', '您的举报已经发送', { type: 'successReport' }],
  ['P0021', '你已经作出举报，不能重复举报', { type: 'report', reportCommentType: { id: '1' } }],
])('a report answered %s says so', async (code, text, expected) => {
  const { run, at, bar, toast, sent } = await start({ report_comment_info: () => says(code) });
  await run(ReportActions.reportCommentRequest(at(0), { id: '1', title: '垃圾广告' }, '重复发布'));
  expect(sent('report_comment_info')).toMatchObject([
    { comment_id: '1', report_idtype: '1', report_content: '重复发布', report_from_uid: 'me' },
  ]);
  expect(toast()?.title).toBe(text);
  expect(bar()).toMatchObject(expected);
});

describe('a token that the service refuses', () => {
  /** The server rejects the current token and accepts any other. */
  const refuse = async (nextProfile: () => Answer | Promise<Answer>) => {
    const app = await start();
    server.requests = [];
    server.respond = ({ service, body }) => {
      if (service === 'VX_PROFILE_API') return nextProfile();
      const { user_id, report_from_uid } = body as Form;
      if ((user_id ?? report_from_uid) === 'me') return says('P0026');
      return { body: { ...page(written(1)), comment: written(8) } };
    };
    const deeds = [
      CommentActions.addCommentRequest(article, '好'),
      CommentActions.likeCommentRequest(app.at(0)),
      HotCommentActions.addHotCommentRequest('好', hotComment(1)),
      ReportActions.reportCommentRequest(app.at(1), { id: '1', title: '垃圾广告' }, ''),
    ];
    const askedWith = () =>
      server.requests.map(({ service, body }) => {
        const { user_id, report_from_uid } = (body ?? {}) as Form;
        return user_id ?? report_from_uid ?? service;
      });
    return { ...app, deeds, askedWith };
  };
  const profile = (comment: string | null) => ({
    body: { result: { account: { tokens: { comment } } } },
  });

  test('is replaced once for all, and what he did is done', async () => {
    const { run, deeds, askedWith, getState } = await refuse(() => profile('next'));
    await run(...deeds, CommentActions.commentListRequest(article, true));
    const times = (token: string) => Array(5).fill(token);
    expect(askedWith()).toEqual([...times('me'), 'VX_PROFILE_API', ...times('next')]);
    expect(getState().auth.authorization).not.toBeNull();
    expect(getState().drafts.entries).toEqual([]);
  });

  test.each<[string, Answer]>([
    ['can not be had', { status: 404 }],
    ['has none', profile(null)],
  ])(
    'where the next profile %s, he stays signed in, reads as a guest and does nothing as nobody',
    async (_, answer) => {
      const { run, deeds, getState, sent, toast } = await refuse(() => answer);
      await run(...deeds, CommentActions.commentListRequest(article, true));
      expect(getState().auth.authorization).not.toBeNull();
      expect(toast()?.title).toBe('发生错误，请重试');
      const users = (operation: string) => sent(operation).map(({ user_id }) => user_id);
      expect(users('get_article_comment_info')).toEqual(['me', undefined]);
      expect(users('insert_comment_info')).toEqual(['me', 'me']);
      await run(...deeds);
      expect(users('insert_comment_info')).toEqual(['me', 'me']);
    },
  );

  test('sends nothing again for who has left meanwhile', async () => {
    const slow = held(profile('next'));
    const { run, begin, deeds, sent } = await refuse(slow.answer);
    await begin(...deeds);
    await begin(AuthActions.authLogIn({ authorization: createJwt({ uId: 8 }) }));
    slow.letGo();
    await run();
    expect(sent('insert_comment_info').map(({ user_id }) => user_id)).toEqual(['me', 'me']);
  });
});

test('an expired sign-in ends, and the comment waits for who wrote it', async () => {
  const { run, getState, bar, unsent, toast } = await start({
    insert_comment_info: () => says('P0026'),
  });
  await run(CommentActions.addCommentRequest(article, '好'));
  expect(getState().auth.authorization).toBeNull();
  expect(bar()).toEqual({ type: 'idle' });
  expect(unsent()).toEqual({ 7: { type: 'comment', text: '好' } });
  expect(toast()?.title).toBe('用户登录超时，请重新登录');
});

test('what a reader sends ends with him, and his draft wait for him', async () => {
  const slow = held({ status: 500 });
  const { run, begin, at, bar, unsent, sent } = await start({
    insert_comment_info: slow.answer,
    support_comment_info: slow.answer,
  });
  const [first, second] = [at(0), at(1)];
  await begin(
    CommentActions.addCommentRequest(article, '好', first),
    CommentActions.likeCommentRequest(second),
  );
  expect(bar()).toMatchObject({ type: 'pendingReply' });
  await begin(AuthActions.authLogIn({ authorization: createJwt({ uId: 8 }) }));
  slow.letGo();
  await run();
  expect(bar()).toEqual({ type: 'idle' });
  expect(unsent()).toEqual({ 7: { type: 'reply', comment: first, text: '好' } });
  expect([sent('insert_comment_info'), sent('support_comment_info')]).toMatchObject([[{}], [{}]]);
});

test('a thread that a reader has asked for is asked for anew when he leaves: it knows his likes', async () => {
  const his = held({ body: page(written(1, { supportUserFlg: true })) });
  const answers = [{ body: page(written(1)) }, his.answer()];
  const { run, begin, at, sent } = await start({
    get_article_comment_info: () => answers.shift() ?? { body: page(written(1)) },
  });
  await begin(CommentActions.commentListRequest(article, true));
  await begin(AuthActions.authLogout());
  his.letGo();
  await run();
  expect(at(0).liked).toBe(false);
  expect(sent('get_article_comment_info').map(({ user_id }) => user_id)).toEqual([
    'me',
    'me',
    undefined,
  ]);
});

test('an answer that was begun waits for its own hot comment, one that was not taken before any other', async () => {
  const [first, second] = [hotComment(1), hotComment(2)];
  const { run, begin, getState } = await start();
  const waiting = () =>
    [first, second].map((comment) => getSavedHotReply(getState(), comment)?.text);
  const begun = { type: 'hotReply', comment: first, text: '半句' } as const;
  await run(DraftActions.draftSaved({ owner: '7', fieldId: HOT_COMMENT_FIELD }, begun));
  expect(waiting()).toEqual(['半句', undefined]);
  server.respond = () => new Promise<never>(() => {});
  await begin(HotCommentActions.addHotCommentRequest('好', first), AuthActions.authLogout());
  await begin(AuthActions.authLogIn({ authorization: createJwt({ uId: 7 }) }));
  expect(waiting()).toEqual(['好', '好']);
});

describe('what was being sent when the app ended', () => {
  const reason = { id: '1', title: '垃圾广告' };
  const hot = hotComment(1);
  /** Sends a draft without getting a response. The next app launch finds what this one has stored. */
  const end = async (ask: (comment: CommentRenderObject) => Action) => {
    const never = () => new Promise<never>(() => {});
    const forms = { insert_comment_info: never, report_comment_info: never };
    const app = await start(forms);
    server.respond = never;
    await app.begin(ask(app.at(0)));
    return app;
  };
  const send = () => CommentActions.addCommentRequest(article, '好');
  const reported = { articleId: '7', id: '1', username: null };
  const report = { type: 'report', comment: reported, reportCommentType: reason } as const;
  const waiting = ({ getState }: { getState: () => StoreState }) =>
    getSavedDraft(getState(), '7') ??
    getSavedDraft(getState(), '7', report) ??
    getSavedHotReply(getState(), hot);

  test.each<[string, (comment: CommentRenderObject) => Action, object]>([
    ['a comment', send, { type: 'comment' }],
    [
      'a reply',
      (comment) => CommentActions.addCommentRequest(article, '好', comment),
      { type: 'reply', comment: { id: '1' } },
    ],
    [
      'a report',
      (comment) => ReportActions.reportCommentRequest(comment, reason, '好'),
      { type: 'report', comment: { id: '1' }, reportCommentType: reason },
    ],
    [
      'an answer to a hot comment',
      () => HotCommentActions.addHotCommentRequest('好', hot),
      { type: 'hotReply', comment: hot },
    ],
  ])('%s waits for who wrote it alone, and is not sent by itself', async (_, ask, draft) => {
    await end(ask);
    const next = await start();
    expect(waiting(next)).toMatchObject({ ...draft, text: '好' });
    expect(server.requests.flatMap(({ body }) => Object(body).do)).not.toContain(
      'insert_comment_info',
    );
    await next.run(AuthActions.authLogIn({ authorization: createJwt({ uId: 8 }) }));
    expect(waiting(next)).toBeUndefined();
  });

  test.each([
    ['this text, written since', { commentCreatedAt: 21 }, false],
    ['this text, written before', { commentCreatedAt: 20 }, true],
    ["somebody else's", { commentCreatedAt: 21, commentUserId: 'zabro_9' }, true],
    ['another text', { commentCreatedAt: 21, commentContent: '好的' }, true],
  ])('the thread shows %s', async (_, comment, isWaiting) => {
    const own = { commentUserId: 'zabro_7', commentContent: '好' };
    const known = written(2, { commentCreatedAt: 20 });
    const app = await start({
      insert_comment_info: () => new Promise<never>(() => {}),
      get_article_comment_info: () => ({ body: page(known) }),
    });
    await app.begin(send());
    const next = await start({
      get_article_comment_info: () => ({ body: page(written(8, { ...own, ...comment }), known) }),
    });
    expect(waiting(next) !== undefined).toBe(isWaiting);
  });

  test('a sign-out leaves nothing of it on the device, and it waits for him as long as the app runs', async () => {
    const app = await end(send);
    const stored = async () => decryptText((await storage.get('slice:drafts')) ?? '');
    expect(await stored()).toContain('好');
    await app.begin(AuthActions.authLogout());
    expect(await stored()).not.toContain('好');
    await app.begin(AuthActions.authLogIn({ authorization: createJwt({ uId: 8 }) }));
    expect(await stored()).not.toContain('好');
    await app.begin(AuthActions.authLogIn({ authorization: createJwt({ uId: 7 }) }));
    expect(waiting(app)).toEqual({ type: 'comment', text: '好' });
    expect(await stored()).toContain('好');
  });

  test('damage costs one text, and what is empty, too long or too much takes no place', async () => {
    jest.spyOn(console, 'warn').mockImplementation(() => {});
    const app = await end(send);
    const sendAt = (articleId: string, text: string) =>
      CommentActions.addCommentRequest({ ...article, articleId }, text);
    const beginAt = (fieldId: string) =>
      DraftActions.draftSaved({ owner: '7', fieldId }, { type: 'comment', text: '半句' });
    await app.begin(
      beginAt('10'),
      sendAt('8', '长'.repeat(100_000)),
      ReportActions.reportCommentRequest({ ...app.at(1), articleId: '9' }, reason, ''),
      ...Array.from({ length: 19 }, (_, at) => sendAt(`${at + 100}`, '早')),
    );
    const fields = async () => {
      const { getState } = await start();
      return getState().drafts.entries.map(({ fieldId }) => fieldId);
    };
    const kept = await fields();
    expect([kept.length, kept.at(-1), kept.includes('8')]).toEqual([20, '7', false]);
    const text = await decryptText((await storage.get('slice:drafts')) ?? '');
    for (const [part, by] of [
      ['"type":"comment"', '"type":"toString"'],
      ['"draft":{"type":"comment","text":"早"}', '"draft":null'],
      ['"sentAfter":0', '"sentAfter":"x"'],
    ] as const) {
      await storage.set('slice:drafts', await encryptText(text.replace(part, by)));
      expect(await fields()).toEqual(kept.slice(1));
    }
    await app.begin(beginAt('11'));
    expect(await fields()).toEqual(['11', ...kept.slice(0, -1)]);
  });
});
