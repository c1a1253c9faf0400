/*
 * Runs the comment features in a started app against a fake server, and checks the resulting
 * state, the toasts and the requests that were sent. Most tests call `start`, which signs in and
 * loads a thread, then dispatch actions and read the state through the helpers it returns. `run`
 * is awaited where the work should be finished, `dispatchAndFlush` where a response is still held
 * back. The fake server is shared by the tests, so `start` has to reset it. Drafts outlive an app
 * through AsyncStorage: a second `start` within a test acts as a restart.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { account } from '@/Account/feature';
import { MyProfileActions } from '@/Account/Profile/MyProfileRedux';
import { AuthActions } from '@/Account/Sso/AuthRedux';
import { AppActions } from '@/Backend/AppRedux';
import { createFakeServer, createJwt } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { pickSlices, startApp } from '@/Store/startApp';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';
import { CommentActions } from './CommentRedux';
import {
  commentCountSelector,
  commentIdsSelector,
  commentSelector,
  isCommentLoadErrorSelector,
} from './CommentSelectors';
import { type Draft, DraftActions } from './DraftRedux';
import { comments } from './feature';
import { parseHotComment } from './hot/HotComment';
import { HotCommentActions, type HotCommentTarget, startHotReply } from './hot/HotCommentRedux';
import { ReportActions } from './ReportRedux';

const { setArticleDetailAction, deleteScreenState } = ArticleDetailActions;

// Without this, drafts saved by one test would be restored by `start` in the next.
beforeEach(() => AsyncStorage.clear());

const server = createFakeServer();
beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());
const article = { articleId: '7', title: '灯塔', commentUrl: 'https://news.example/article/7' };
/**
 * The default author is not the signed-in member 7, whose comments carry `zabro_7`. The 4 likes
 * are the base for the like tests, where an accepted like gives 5. `rest` comes last, so it can
 * override the defaults.
 */
const createRawComment = (id: number, rest = {}) => ({
  id,
  commentUserId: 'zabro_9',
  commentContent: `第${id}条`,
  support: 4,
  supportUserFlg: false,
  ...rest,
});
/**
 * `count` is a string and covers just the top-level comments passed in, not their children.
 * `loadMoreKey` is what the request for the following page has to send back.
 */
const page = (...commentList: object[]) => ({
  applicationCode: 'P0000',
  hasMore: true,
  loadMoreKey: 'next',
  count: String(commentList.length),
  commentList,
});
const respondWithCode = (applicationCode: string) => ({ body: { applicationCode } });

type Form = Record<string, string>;
type MockResponse = ReturnType<typeof respondWithCode> | { status: number } | { body: object };

/**
 * Signs in member 7 and loads the comments 1 and 2. `responders` mock the responses of the server. Keys: API
 * operations.
 */
async function start(
  responders: Record<string, (form: Form) => MockResponse | Promise<MockResponse>> = {},
) {
  const others = pickSlices(backend, components, i18n, navigation);
  const app = await startApp(account, comments, others);
  const { run, getState } = app;
  // Forgets what was recorded so far, so that `getRequests` starts with the requests of this
  // sign-in.
  server.requests.length = 0;
  server.respond = async ({ service, body }) => {
    // The profile supplies the comment token. This is why `me` turns up as `user_id` in the
    // comment requests below.
    if (service === 'VX_PROFILE_API')
      return { body: { result: { account: { tokens: { comment: 'me' } } } } };
    const form = body as Form;
    // The form field `do` names the operation. An operation without a responder gets the default
    // page, which also counts as a success because of its code `P0000`.
    const respond = responders[form.do ?? ''];
    if (respond) return respond(form);
    return {
      body: page(createRawComment(1), createRawComment(2, { children: [createRawComment(3)] })),
    };
  };
  // The sign-in has to come before the thread request, which would otherwise be sent as a guest's,
  // without `user_id`.
  await run(AuthActions.authLogIn({ authorization: createJwt({ uId: 7 }) }));
  const screenKey = getState().navigation.currentRouteKey ?? '';
  await run(
    CommentActions.commentListRequest(article, true),
    setArticleDetailAction(screenKey, { type: 'idle' }),
  );
  // Reads the state anew at each call, so a test can compare before and after. An id without a
  // comment is dropped by the `?? []`.
  const getComments = () =>
    commentIdsSelector(getState())('7').flatMap((id) => commentSelector(getState())(id) ?? []);
  return {
    ...app,
    getComments,
    // Throws instead of returning undefined, so a missing comment fails at this point and callers
    // need no check.
    getComment: (index: number) => {
      const comment = getComments()[index];
      if (!comment) throw new Error('no such comment');
      return comment;
    },
    screenKey,
    getBarAction: (key = screenKey) => articleDetailActionSelector(getState())(key),
    /** The drafts by account id and place, for example `7/64001`. */
    getDrafts: () => getState().drafts.toObject(),
    getToast: () => getState().toastr.currentMessage.message,
    getRequests: (operation: string) =>
      server.requests.flatMap(({ body }) => {
        // Requests without a body, or with another operation, yield an empty list and so vanish
        // from the result.
        const form = (body ?? {}) as Form;
        return form.do === operation ? [form] : [];
      }),
  };
}

const hotComment = (comment_id: number): HotCommentTarget => ({
  ...parseHotComment({ comment_id }),
  articleId: '7',
});

/** A response that is delayed until `release` is called. */
function createDelayedResponse(answer: MockResponse) {
  // The promise stays resolved after `release`, so later calls of `answer` respond without a
  // delay. `answer` may be called early, to queue its promise, or be passed as a responder.
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  return { answer: () => released.then(() => answer), release };
}

// Three requests are compared: the first page as a member, the next page as a guest, and a reload
// as a guest. A first page asks for 3 comments with an empty key, a further page for 10 with the
// key from the previous response.
test('loads a thread page by page, with the form fields in the order of the API', async () => {
  const { run, getComments, getState, getRequests } = await start();
  await run(AuthActions.authLogout());
  await run(CommentActions.commentListRequest(article, false));
  await run(CommentActions.commentListRequest(article, true));
  // Turns the form into a list of `name=value` pairs, because comparing objects would ignore the
  // order of the fields.
  const fields = (form: Form | undefined) =>
    Object.entries(form ?? {}).map((pair) => pair.join('='));
  const [first, more, again] = getRequests('get_article_comment_info').map(fields);
  const rest = ['do=get_article_comment_info', 'form_category_id=64'];
  const key = `key=${article.commentUrl}`;
  expect(first).toEqual(['access_token=-', 'user_id=me', key, 'loadMoreKey=', 'sum=3', ...rest]);
  expect(more).toEqual(['access_token=-', key, 'loadMoreKey=next', 'sum=10', ...rest]);
  expect(again).toEqual(['access_token=-', key, 'loadMoreKey=', 'sum=3', ...rest]);
  expect(getComments().map(({ id }) => id)).toEqual(['1', '2']);
  expect(commentCountSelector(getState())('7')).toBe(2);
});

test('an invalid page keeps the loaded comments, and an invalid comment is skipped', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  // The first body has one valid comment and one with nothing but an id, which is skipped
  // silently. The second has no comment list at all, so the page as a whole is invalid and causes
  // an error toast.
  const bodies = [page(createRawComment(1), { id: 5 }), { applicationCode: 'P0000' }];
  const { run, getComments, getState, getToast } = await start({
    get_article_comment_info: () => ({ body: bodies.shift() ?? {} }),
  });
  expect(getToast()).toBeUndefined();
  await run(CommentActions.commentListRequest(article, true));
  expect(getComments().map(({ id }) => id)).toEqual(['1']);
  // The flag has to be reset after a failure too, or the thread would look as if it were still
  // loading.
  expect(getState().comments.articleComments.get('7')?.isFetchingComments).toBe(false);
  expect(getToast()?.toastrType).toBe('ERROR');
});

test('a failed request is a load error, unless the thread is known to be empty', async () => {
  const refused = { status: 503 };
  let answer: MockResponse = refused;
  const { run, getState } = await start({ get_article_comment_info: () => answer });
  const isMissing = () => isCommentLoadErrorSelector(getState())('7');
  expect(isMissing()).toBe(true);
  // The loop assigns to the outer `answer`, which the responder reads. First comes an empty last
  // page, then another 503: the thread is now known to be empty, so the second failure is no load
  // error.
  for (answer of [{ body: { ...page(), hasMore: false } }, refused]) {
    await run(CommentActions.commentListRequest(article, true));
    expect(isMissing()).toBe(false);
  }
});

test('retries of a failing comment request fetch the profile only once', async () => {
  const { run } = await start();
  // Without a token, the comment request needs the profile first, and both services now answer
  // 503.
  await run(MyProfileActions.removeCommentToken());
  server.requests = [];
  server.respond = () => ({ status: 503 });
  await run(CommentActions.commentListRequest(article, true));
  // Sorted, because the order in which the two services are called doesn't matter here.
  const requestedServices = server.requests.map(({ service }) => service).toSorted();
  const repeatSixTimes = (service: string) => Array(6).fill(service);
  // Six tries of the comment request and six of one profile request. If the retries of the comment
  // request fetched the profile again, there would be more than six profile requests.
  expect(requestedServices).toEqual([
    ...repeatSixTimes('COMMENT_API'),
    ...repeatSixTimes('VX_PROFILE_API'),
  ]);
});

test('refetches a page if the app config has changed the thread URL during the request', async () => {
  const before = createDelayedResponse({ body: page(createRawComment(1)) });
  // The first response serves `start`, the second is held back until the config has changed. A
  // further request finds the list empty and gets comment 2, which tells the refetched page from
  // the outdated one.
  const responses = [{ body: page(createRawComment(1)) }, before.answer()];
  const { run, dispatchAndFlush, getComments, getRequests } = await start({
    get_article_comment_info: () => responses.shift() ?? { body: page(createRawComment(2)) },
  });
  await dispatchAndFlush(
    CommentActions.commentListRequest({ articleId: '7', title: '灯塔' }, true),
  );
  await dispatchAndFlush(AppActions.loadAppConfigSuccess({ webHost: 'news.example' }));
  before.release();
  await run();
  expect(getComments().map(({ id }) => id)).toEqual(['2']);
  expect(getRequests('get_article_comment_info').at(-1)?.key).toBe(article.commentUrl);
});

test('keeps all open threads and the last fifteen closed ones', async () => {
  const { run, getState } = await start({
    // The URL of these articles is their id, and the comment gets the same number. The keys of
    // `articleComments` and `commentMap` can therefore be compared with one list.
    get_article_comment_info: ({ key = '' }) => ({ body: page(createRawComment(Number(key))) }),
  });
  const { openThread, closeThread, commentListRequest } = CommentActions;
  const open = (id: string) =>
    run(openThread(id), commentListRequest({ articleId: id, title: '灯塔', commentUrl: id }, true));
  // Open one article on two screens, then close one of them.
  await open('101');
  // Article 101 has now been opened twice and closed once, so it still counts as open and doesn't
  // use up one of the fifteen places.
  await run(openThread('101'), closeThread('101'));
  const ids = Array.from({ length: 20 }, (_, at) => String(at + 1));
  for (const id of [...ids, '6', '21']) {
    await open(id);
    await run(closeThread(id));
  }
  const { articleComments, commentMap } = getState().comments;
  // Reopening 6 makes it recent again. The fifteen threads closed last are thus 8 to 20, which are
  // thirteen, plus 6 and 21. The open 101 comes on top.
  const kept = ['101', ...ids.slice(7), '6', '21'];
  expect([...articleComments.keys()].sort()).toEqual(kept.toSorted());
  expect([...commentMap.keys()].sort()).toEqual(kept.toSorted());
});

const draft = { text: '好' };
/**
 * After a failure the bar returns to the open input, so the user can try again.
 */
const ERROR = { type: 'comment' };
const SUCCESS = { type: 'successComment' };
const UNKNOWN = '没有收到回应，可能已经送达';
// The columns after the name are the response, the number of posts, the final bar, the title of
// the toast and the number of top-level comments. A status 500 is tried six times. A 504 is not
// repeated, because the service may have stored the comment and a second post could duplicate it.
test.each<[string, () => MockResponse, number, object, string | undefined, number]>([
  [
    'accepted',
    () => ({ body: { applicationCode: 'P0000', comment: createRawComment(8) } }),
    1,
    SUCCESS,
    undefined,
    3,
  ],
  [
    'accepted, but missing in the response',
    () => respondWithCode('P0000'),
    1,
    SUCCESS,
    undefined,
    2,
  ],
  [
    'held for approval',
    () => respondWithCode('P0022'),
    1,
    SUCCESS,
    '评论需要审核，审核通过后才能正常显示',
    2,
  ],
  [
    'rejected because of a word',
    () => respondWithCode('P0018'),
    1,
    ERROR,
    '评论中含有禁止发布的敏感词',
    2,
  ],
  ['rejected by a server error', () => ({ status: 500 }), 6, ERROR, '发生错误，请重试', 2],
  ['not answered because of a gateway timeout', () => ({ status: 504 }), 1, ERROR, UNKNOWN, 2],
])('a comment that is %s', async (_, answer, posts, bar, text, count) => {
  const app = await start({ insert_comment_info: answer });
  // Opens the input first, as a user would. The final type `comment` after a failure then means
  // that the input is still open.
  await app.run(setArticleDetailAction(app.screenKey, { type: 'comment' }));
  await app.run(CommentActions.addCommentRequest(article, draft));
  expect(app.getRequests('insert_comment_info')).toHaveLength(posts);
  expect(app.getBarAction()).toMatchObject(bar);
  expect(app.getToast()?.title).toBe(text);
  expect(app.getComments()).toHaveLength(count);
  // The key `7/7` stands for account 7 and article 7.
  expect(app.getDrafts()).toMatchObject(bar === ERROR ? { '7/7': draft } : {});
});

/**
 * The author and the text both match: `zabro_7` is the signed-in member, and the text is that of
 * `draft`.
 */
const own = { commentUserId: 'zabro_7', commentContent: '好' };
const reply = { ...draft, replyTo: { articleId: '7', id: '5', username: null } };
/**
 * Puts the user's reply 8 below the given comment. With the parent 5 it answers the comment in
 * `reply`, with 6 it doesn't, although author and text are the same.
 */
const createRawReply = (commentParentId: number) =>
  createRawComment(commentParentId, {
    children: [createRawComment(8, { ...own, commentParentId })],
  });
// The columns after the name are the draft, what the server adds to the thread before the
// connection breaks, and whether the app should take the draft as posted.
test.each<[string, Draft, object[], boolean]>([
  ['a new comment by the user with this text', draft, [createRawComment(8, own)], true],
  ['a new reply by the user with this text', reply, [createRawReply(5)], true],
  ['the same reply to another comment', reply, [createRawReply(6)], false],
  ['an old comment with this text', draft, [createRawComment(9, own)], false],
  [
    "another user's comment with this text",
    draft,
    [createRawComment(8, { commentContent: '好' })],
    false,
  ],
  [
    'another comment by the user',
    draft,
    [createRawComment(8, { commentUserId: 'zabro_7' })],
    false,
  ],
])(
  'a comment without a response is posted only if the thread then contains it: %s',
  async (_, draft, posted, isPosted) => {
    // Comment 9 has the same author and text, but is loaded before the draft is sent. It must not
    // pass for the new comment, even when the server lists it a second time.
    const thread: object[] = [createRawComment(9, own)];
    const app = await start({
      // Stores the comment and then fails, as when the post arrives but its response gets lost.
      insert_comment_info() {
        thread.push(...posted);
        throw new Error('connection lost');
      },
      get_article_comment_info: () => ({ body: page(...thread) }),
    });
    await app.run(CommentActions.addCommentRequest(article, draft));
    expect(app.getDrafts()).toMatchObject(
      isPosted ? {} : { '7/7': { ...draft, isSending: false } },
    );
    // `toMatchObject` tolerates additional keys, so an empty object would match even if a draft
    // were left. The number of keys settles it.
    expect(Object.keys(app.getDrafts())).toHaveLength(isPosted ? 0 : 1);
    // The message is the same in both cases, since the outcome is unknown when the request fails.
    // There is one post in either case: the app looks into the thread instead of sending again.
    expect(app.getToast()?.title).toBe(UNKNOWN);
    expect(app.getRequests('insert_comment_info')).toHaveLength(1);
  },
);

test("a text that the user hasn't sent stays when the thread loads with the same text in an older comment", async () => {
  const thread = [createRawComment(1)];
  const { run, getDrafts } = await start({
    insert_comment_info: () => respondWithCode('P0018'),
    get_article_comment_info: () => ({ body: page(...thread) }),
  });
  await run(CommentActions.addCommentRequest(article, { text: '好文章' }));
  // Keeps the other fields that the rejected attempt left on the draft and replaces just the text.
  // What was sent is `好文章`, so a comment `好` in the thread says nothing about the new text.
  await run(DraftActions.draftChanged('7/7', { ...getDrafts()['7/7'], text: draft.text }));
  thread.push(createRawComment(8, own));
  await run(CommentActions.commentListRequest(article, true));
  expect(getDrafts()).toMatchObject({ '7/7': draft });
});

test('if a thread contains a comment before the response arrives, the text is cleared, but the input stays locked', async () => {
  const delayed = createDelayedResponse(respondWithCode('P0000'));
  const thread = [createRawComment(1)];
  const { run, dispatchAndFlush, getDrafts } = await start({
    insert_comment_info: delayed.answer,
    get_article_comment_info: () => ({ body: page(...thread) }),
  });
  // The post is now waiting for its response, while the reload below already brings the comment.
  await dispatchAndFlush(CommentActions.addCommentRequest(article, draft));
  thread.push(createRawComment(8, own));
  await dispatchAndFlush(CommentActions.commentListRequest(article, true));
  // The text may go, because the comment is in the thread. `isSending` has to stay until the
  // response arrives, as the request is still running.
  expect(getDrafts()).toEqual({ '7/7': { text: '', hasBeenSent: true, isSending: true } });
  // The OS kills the app.
  expect((await start()).getDrafts()).toEqual({});
  // The first app is still waiting for this response. The second `start` changed how the server
  // treats later requests, not the one already under way.
  delayed.release();
  await run();
  expect(getDrafts()).toEqual({});
});

test('reloading a thread keeps likes and comments that were added during the request', async () => {
  // This page is what the server knew before the new comments and the second like: it has neither
  // 8 nor 9, and comment 2 has 4 likes. It also lists 2 before 1, so the final order shows that
  // the page was applied.
  const delayed = createDelayedResponse({
    body: page(createRawComment(2, { children: [createRawComment(3)] }), createRawComment(1)),
  });
  const own = { applicationCode: 'P0000', comment: createRawComment(8) };
  const reply = { applicationCode: 'P0000', comment: createRawComment(9, { commentParentId: 2 }) };
  // Handed out in the order of the posts, first comment 8, then the reply 9.
  const posts = [own, reply];
  const responses = [
    { body: page(createRawComment(1), createRawComment(2, { children: [createRawComment(3)] })) },
  ];
  const { run, dispatchAndFlush, getComment, getComments, getState } = await start({
    insert_comment_info: () => ({ body: posts.shift() ?? {} }),
    support_comment_info: () => respondWithCode('P0000'),
    get_article_comment_info: () => responses.shift() ?? delayed.answer(),
  });
  await run(CommentActions.likeCommentRequest(getComment(0)));
  const replyTo = getComment(1);
  await dispatchAndFlush(
    CommentActions.commentListRequest(article, true),
    CommentActions.addCommentRequest(article, draft),
    CommentActions.likeCommentRequest(replyTo),
  );
  // Sent after the other comment, so that it receives the second response. The thread request is
  // still held back at this point.
  await dispatchAndFlush(CommentActions.addCommentRequest(article, { ...draft, replyTo }));
  delayed.release();
  await run();
  // The added comment stays in front, followed by the comments in the order of the new page.
  expect(getComments().map(({ id }) => id)).toEqual(['8', '2', '1']);
  expect(getComment(1)).toMatchObject({
    likeCount: 5,
    liked: true,
    replies: [{ id: '9' }, { id: '3' }],
  });
  // The page reports 2, and the comment and the reply that were added meanwhile make it 4.
  expect(commentCountSelector(getState())('7')).toBe(4);
});

test("a new reply is the first one, and other comments don't re-render", async () => {
  const reply = { applicationCode: 'P0000', comment: createRawComment(8, { commentParentId: 2 }) };
  const { run, getComment, getRequests, getState } = await start({
    insert_comment_info: () => ({ body: reply }),
  });
  // Kept from before the reply, to compare object identity afterwards.
  const [first, second] = [getComment(0), getComment(1)];
  await run(CommentActions.addCommentRequest(article, { ...draft, replyTo: second }));
  expect(getRequests('insert_comment_info')).toMatchObject([{ to_user_id: '0', parent_id: '2' }]);
  expect(getComment(1).replies.map(({ id }) => id)).toEqual(['8', '3']);
  // `toBe` checks for the same object. A component that compares its props by reference would
  // re-render if the selector built equal but new objects.
  expect(getComment(1).replies[1]).toBe(second.replies[0]);
  expect(getComment(0)).toBe(first);
  // Replies count too: the two comments of the page and the new reply.
  expect(commentCountSelector(getState())('7')).toBe(3);
});

test.each(['P0000', 'P0018'])(
  'leaving the screen while a comment is being sent keeps the bar of the next screen after %s',
  async (code) => {
    const delayed = createDelayedResponse({
      body: { applicationCode: code, comment: createRawComment(8) },
    });
    const { run, dispatchAndFlush, screenKey, getState } = await start({
      insert_comment_info: delayed.answer,
    });
    await dispatchAndFlush(CommentActions.addCommentRequest(article, draft));
    const next = { type: 'comment' } as const;
    // The old screen's state is deleted while its comment is under way, and another screen opens
    // its input.
    await dispatchAndFlush(deleteScreenState(screenKey), setArticleDetailAction('other', next));
    delayed.release();
    await run();
    // The exact comparison shows two things: the late response doesn't create an entry for the
    // deleted screen, and it leaves the input of the other one open.
    expect(getState().ui.articleDetail.toJS()).toEqual({ other: next });
  },
);

// The columns after the name are the result code, whether another reply is started before the
// response, and the expected type of the reply bar.
test.each([
  ['closes after a success', 'P0000', false, 'idle'],
  ['stays open after a failure', 'P0018', false, 'reply'],
  ['stays open if the user has started another reply', 'P0000', true, 'reply'],
])('the reply bar for hot comments %s', async (_, code, hasNextReply, expected) => {
  const delayed = createDelayedResponse(respondWithCode(code));
  const { run, dispatchAndFlush, getState, getDrafts } = await start({
    insert_comment_info: delayed.answer,
  });
  const comment = hotComment(1);
  await dispatchAndFlush(
    startHotReply(comment),
    HotCommentActions.addHotCommentRequest(comment, draft),
    hasNextReply ? startHotReply(hotComment(2)) : null,
  );
  delayed.release();
  await run();
  expect(getState().hotComment.hotCommentAction.type).toBe(expected);
  // Drafts of hot comments have keys of their own: `7/hot/1` is account 7 and hot comment 1. A
  // success removes that draft even if the bar has moved on to another comment.
  expect(Object.keys(getDrafts())).toEqual(code === 'P0000' ? [] : ['7/hot/1']);
});

test('a comment sent right after the sign-in waits for the comment token', async () => {
  const { run, getRequests } = await start({ insert_comment_info: () => respondWithCode('P0000') });
  await run(AuthActions.authLogout());
  // Both actions are dispatched together, so the profile with the token can't have arrived when
  // the comment is sent.
  await run(
    AuthActions.authLogIn({ authorization: createJwt({ uId: 7 }) }),
    CommentActions.addCommentRequest(article, draft),
  );
  expect(getRequests('insert_comment_info')).toMatchObject([{ user_id: 'me' }]);
});

describe('likes', () => {
  const { likeCommentRequest, unlikeCommentRequest } = CommentActions;
  const toLikeState = (likeCount: number, liked: boolean) => ({ likeCount, liked });

  // The codes answer successive taps on one comment that has 4 likes: a like, its removal, then a
  // like again. `P0012` and `P0013` say that the server is already in the wanted state, so they
  // count as successes. A rejected tap falls back to what the server last accepted: after `P0000`
  // and `P0009` the like stays, with a count of 5.
  test.each<[string, string[], object]>([
    ['accepted', ['P0000'], toLikeState(5, true)],
    ['already set on the server', ['P0012'], toLikeState(5, true)],
    ['rejected', ['P0009'], toLikeState(4, false)],
    ['rejected, then removed', ['P0009', 'P0013'], toLikeState(4, false)],
    ['rejected, and its removal too', ['P0009', 'P0009'], toLikeState(4, false)],
    ['accepted, but its removal rejected', ['P0000', 'P0009'], toLikeState(5, true)],
    ['rejected at first', ['P0009', 'P0013', 'P0000'], toLikeState(5, true)],
  ])('a like that is %s', async (_, codes, expected) => {
    const left = [...codes];
    // Both operations draw from one list, so the responses follow the order of the taps and not
    // the kind of request.
    const answer = () => respondWithCode(left.shift() ?? '');
    const { run, getComment, getRequests } = await start({
      support_comment_info: answer,
      unsupport_comment_info: answer,
    });
    // Even positions are likes, odd ones removals. Three codes give true, false, true.
    const taps = codes.map((_, tap) => tap % 2 === 0);
    const { id, userId } = getComment(0);
    await run(
      ...taps.map((isLike, tap) => {
        // The actions are built before the first is dispatched, so `getComment` still returns the
        // unliked comment. `liked` is therefore set to what the user would see at this tap: true
        // at the second, false at the first and third.
        const comment = { ...getComment(0), liked: tap % 2 === 1 };
        return isLike ? likeCommentRequest(comment) : unlikeCommentRequest(comment);
      }),
    );
    expect(getComment(0)).toMatchObject(expected);
    expect(getRequests('support_comment_info')[0]).toMatchObject({ id, form_user_id: userId });
    // An empty list means that no tap was swallowed: there was a request for each code.
    expect(left).toEqual([]);
  });

  test('reverts only the rejected like of two comments', async () => {
    const { run, getComment } = await start({
      // The two requests run side by side, and the rejection of one must not undo the other,
      // accepted like.
      support_comment_info: ({ id }) => respondWithCode(id === '1' ? 'P0009' : 'P0000'),
    });
    await run(likeCommentRequest(getComment(0)), likeCommentRequest(getComment(1)));
    expect([getComment(0), getComment(1)]).toMatchObject([
      toLikeState(4, false),
      toLikeState(5, true),
    ]);
  });
});

test('keeps the active report reasons when a later request fails', async () => {
  // `reportTypeState` is unknown so that the test can pass a number. Of the three reasons, just
  // the one with the string `1` is kept: `0` is inactive, and the number 1 isn't accepted in place
  // of the string.
  const reason = (id: number, reportTypeState: unknown) => ({
    id,
    reportTypeTitle: '垃圾广告',
    reportTypeState,
  });
  const responses = [
    { body: { applicationCode: 'P0000', types: [reason(1, '1'), reason(2, '0'), reason(3, 1)] } },
    respondWithCode('P0002'),
  ];
  const { run, getState } = await start({
    get_report_category: () => responses.shift() ?? { status: 500 },
  });
  // Loops over a copy, because the responder shortens the list. On the list itself the loop would
  // end after one round: one entry would be left, and the next position is 1.
  for (const _ of responses.slice()) await run(ReportActions.getReportCommentTypesRequest());
  expect(responses).toEqual([]);
  expect(getState().report.reportCommentTypes).toEqual([{ id: '1', title: '垃圾广告' }]);
});

// After a success the bar reports it. After `P0021` the report stays open with the chosen reason,
// and the toast tells why it was refused.
test.each([
  ['P0000', '您的举报已经发送', { type: 'successReport' }],
  ['P0021', '你已经作出举报，不能重复举报', { type: 'report', reportCommentType: { id: '1' } }],
])('a report with the result code %s shows its message', async (code, text, expected) => {
  const { run, getComment, getBarAction, getToast, getRequests, screenKey } = await start({
    report_comment_info: () => respondWithCode(code),
  });
  const reportCommentType = { id: '1', title: '垃圾广告' };
  const report = { type: 'report', comment: getComment(0), reportCommentType } as const;
  await run(
    setArticleDetailAction(screenKey, report),
    ReportActions.reportCommentRequest(report.comment, report.reportCommentType, {
      text: '重复发布',
    }),
  );
  // Reports carry the comment token in `report_from_uid`, while the other operations use
  // `user_id`.
  expect(getRequests('report_comment_info')).toMatchObject([
    { comment_id: '1', report_idtype: '1', report_content: '重复发布', report_from_uid: 'me' },
  ]);
  expect(getToast()?.title).toBe(text);
  expect(getBarAction()).toMatchObject(expected);
});

describe('a rejected comment token', () => {
  /** Starts the app with a server that rejects the current token and accepts any other. */
  const startWithRejectedToken = async (
    nextProfile: () => MockResponse | Promise<MockResponse>,
  ) => {
    // Signs in and loads the thread while the token `me` is still accepted. The server changes its
    // behaviour afterwards, so the rejection hits a running session.
    const app = await start();
    server.requests = [];
    server.respond = ({ service, body }) => {
      if (service === 'VX_PROFILE_API') return nextProfile();
      const { user_id, report_from_uid } = body as Form;
      if ((user_id ?? report_from_uid) === 'me') return respondWithCode('P0026');
      // One body for all operations: the page serves thread requests, and `comment` serves the
      // posts. Likes and reports get by with the code `P0000`.
      return { body: { ...page(createRawComment(1)), comment: createRawComment(8) } };
    };
    // Four actions that need the token, two of which are posts. With a thread request added, this
    // makes the five requests that the next test counts.
    const userActions = [
      CommentActions.addCommentRequest(article, draft),
      CommentActions.likeCommentRequest(app.getComment(0)),
      HotCommentActions.addHotCommentRequest(hotComment(1), draft),
      ReportActions.reportCommentRequest(
        app.getComment(1),
        { id: '1', title: '垃圾广告' },
        { text: '' },
      ),
    ];
    // Lists the token of each request in order. A request without a token, such as the one for the
    // profile, appears as the name of its service.
    const getRequestTokens = () =>
      server.requests.map(({ service, body }) => {
        const { user_id, report_from_uid } = (body ?? {}) as Form;
        return user_id ?? report_from_uid ?? service;
      });
    return { ...app, userActions, getRequestTokens };
  };
  const profile = (comment: string | null) => ({
    body: { result: { account: { tokens: { comment } } } },
  });

  test('is renewed once for all requests, which are then retried', async () => {
    const { run, userActions, getRequestTokens, getState } = await startWithRejectedToken(() =>
      profile('next'),
    );
    await run(...userActions, CommentActions.commentListRequest(article, true));
    const times = (token: string) => Array(5).fill(token);
    // All five requests fail with the old token before the profile is fetched. They then share
    // that one fetch, and each is repeated once with the new token.
    expect(getRequestTokens()).toEqual([...times('me'), 'VX_PROFILE_API', ...times('next')]);
    expect(getState().auth.authorization).not.toBeNull();
    // Both posts went through at the second try, so neither the comment nor the hot comment has
    // left a draft.
    expect(getState().drafts.size).toBe(0);
  });

  test.each<[string, MockResponse]>([
    ['fails to load', { status: 404 }],
    ['contains no token', profile(null)],
  ])(
    "if the next profile %s, the user stays signed in, reads as a guest and can't write",
    async (_, answer) => {
      const { run, userActions, getState, getRequests, getToast } = await startWithRejectedToken(
        () => answer,
      );
      await run(...userActions, CommentActions.commentListRequest(article, true));
      expect(getState().auth.authorization).not.toBeNull();
      expect(getToast()?.title).toBe('发生错误，请重试');
      const users = (operation: string) => getRequests(operation).map(({ user_id }) => user_id);
      // Reading works without a token, so the thread request is repeated without `user_id`.
      expect(users('get_article_comment_info')).toEqual(['me', undefined]);
      // These are the two posts, the comment and the hot comment, each sent once. A post can't be
      // repeated as a guest.
      expect(users('insert_comment_info')).toEqual(['me', 'me']);
      // The rejected token must not be used again: the same actions add no further post.
      await run(...userActions);
      expect(users('insert_comment_info')).toEqual(['me', 'me']);
    },
  );

  test('retries nothing after an account change', async () => {
    const delayed = createDelayedResponse(profile('next'));
    const { run, dispatchAndFlush, userActions, getRequests } = await startWithRejectedToken(
      delayed.answer,
    );
    // The posts have been rejected by now and wait for the profile, which is held back during the
    // account change.
    await dispatchAndFlush(...userActions);
    await dispatchAndFlush(AuthActions.authLogIn({ authorization: createJwt({ uId: 8 }) }));
    delayed.release();
    await run();
    // The late profile belongs to the previous account. A retry with its token would show up here
    // as a third post.
    expect(getRequests('insert_comment_info').map(({ user_id }) => user_id)).toEqual(['me', 'me']);
  });
});

test('if the session has expired, the user keeps the comment, but a sign-out deletes it', async () => {
  const { run, getState, getBarAction, getDrafts, getToast } = await start({
    // Rejects the renewed token as well, because the profile returns `me` again. This is what ends
    // the session, in contrast to a profile that fails to load.
    insert_comment_info: () => respondWithCode('P0026'),
  });
  await run(CommentActions.addCommentRequest(article, draft));
  expect(getState().auth.authorization).toBeNull();
  expect(getBarAction()).toEqual({ type: 'idle' });
  // The draft is unlocked, but remembers that it has been sent, so its comment can still be
  // recognised if it turns up in the thread.
  expect(getDrafts()).toEqual({ '7/7': { ...draft, hasBeenSent: true, isSending: false } });
  expect(getToast()?.title).toBe('用户登录超时，请重新登录');
  await run(AuthActions.authLogIn({ authorization: createJwt({ uId: 7 }) }));
  // `signOut` is the user's own decision and deletes the drafts, whereas the expiry above left
  // them for the next sign-in.
  await run(AuthActions.signOut());
  expect(getDrafts()).toEqual({});
});

test('a sign-out also deletes the drafts if the session has expired before', async () => {
  const { run, getDrafts } = await start();
  // `authLogout` alone ends the session as an expiry does, so the draft survives it. The later
  // `signOut` has to delete it although no account is signed in any more.
  await run(DraftActions.draftChanged('7/7', draft), AuthActions.authLogout());
  expect(getDrafts()).toEqual({ '7/7': draft });
  await run(AuthActions.signOut());
  expect(getDrafts()).toEqual({});
});

test("an account change cancels the user's requests and unlocks their drafts", async () => {
  // A status 500 would normally be tried again. If the requests went on after the account change,
  // more than one of each kind would be recorded.
  const delayed = createDelayedResponse({ status: 500 });
  const { run, dispatchAndFlush, getComment, getDrafts, getRequests } = await start({
    insert_comment_info: delayed.answer,
    support_comment_info: delayed.answer,
  });
  await dispatchAndFlush(
    CommentActions.addCommentRequest(article, draft),
    CommentActions.likeCommentRequest(getComment(1)),
  );
  expect(getDrafts()).toEqual({ '7/7': { ...draft, hasBeenSent: true, isSending: true } });
  await dispatchAndFlush(AuthActions.authLogIn({ authorization: createJwt({ uId: 8 }) }));
  // The draft stays under the key of account 7. It has to be unlocked here, since no response to
  // the cancelled request will do it.
  expect(getDrafts()).toEqual({ '7/7': { ...draft, hasBeenSent: true, isSending: false } });
  delayed.release();
  await run();
  // `toMatchObject` compares the length of arrays, so `[{}]` stands for exactly one request,
  // whatever its fields.
  expect([getRequests('insert_comment_info'), getRequests('support_comment_info')]).toMatchObject([
    [{}],
    [{}],
  ]);
});

test("a logout restarts a running thread request, because its response contains the user's likes", async () => {
  const memberResponse = createDelayedResponse({
    body: page(createRawComment(1, { supportUserFlg: true })),
  });
  // The first page serves `start`. The second, with the member's like, is held back until after
  // the logout, and a further request gets a page without likes.
  const responses = [{ body: page(createRawComment(1)) }, memberResponse.answer()];
  const { run, dispatchAndFlush, getComment, getRequests } = await start({
    get_article_comment_info: () => responses.shift() ?? { body: page(createRawComment(1)) },
  });
  await dispatchAndFlush(CommentActions.commentListRequest(article, true));
  await dispatchAndFlush(AuthActions.authLogout());
  memberResponse.release();
  await run();
  // The member's page has arrived by now, but was discarded. The third request, sent without
  // `user_id`, supplied what is shown.
  expect(getComment(0).liked).toBe(false);
  expect(getRequests('get_article_comment_info').map(({ user_id }) => user_id)).toEqual([
    'me',
    'me',
    undefined,
  ]);
});

test('a restart restores the last 20 drafts, and sends nothing', async () => {
  const { dispatchAndFlush, getComment } = await start();
  const { id, articleId, username } = getComment(0);
  const { draftChanged, sendingStarted } = DraftActions;
  // With the two below, this makes 22 drafts. The restart keeps 20, so the oldest two, `7/0` and
  // `7/1`, are dropped.
  const earlier = Array.from({ length: 20 }, (_, at) => draftChanged(`7/${at}`, { text: '早' }));
  await dispatchAndFlush(
    ...earlier,
    draftChanged('7/20', { text: '半句', replyTo: getComment(0) }),
    sendingStarted('7/21', draft),
  );
  // The second `start` reads the drafts from storage and signs in the same account again.
  const drafts = Object.entries((await start()).getDrafts());
  expect(drafts).toHaveLength(20);
  // Of the comment that is answered, just the three fields needed for a reply are stored. The
  // draft that was being sent comes back unlocked, but marked as sent.
  expect(drafts.slice(-2)).toEqual([
    ['7/20', { text: '半句', replyTo: { id, articleId, username } }],
    ['7/21', { ...draft, hasBeenSent: true }],
  ]);
  // `Object` turns a missing body into an empty object, so that reading `do` can't throw.
  expect(server.requests.flatMap(({ body }) => Object(body).do)).not.toContain(
    'insert_comment_info',
  );
});
