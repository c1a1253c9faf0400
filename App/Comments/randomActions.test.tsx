/*
 * Runs a comment input and its thread against a started app and a fake server, and checks which
 * text, purpose and lock the screen shows. `openBar` starts the app, installs the server's answers
 * and returns functions that play the user, the server and the OS. A post waits in
 * `pendingRequests` until a test answers it, so the tests decide what happens between sending and
 * the response. The table tests run fixed sequences and look at the end state. The random test
 * draws actions from a seed and compares the screen after each one with its own model, `written`.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { AuthActions } from '@/Account/Sso/AuthRedux';
import { createFakeServer, createJwt } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import type { Action } from '@/Store/action';
import { createSeededRandom } from '@/Store/createSeededRandom';
import { pickSlices, startApp } from '@/Store/startApp';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { ArticleInput } from './ArticleInput';
import { comments } from './feature';
import { ReportActions } from './ReportRedux';
import { createSampleComment } from './sampleComments';
import { useCommentBar } from './useCommentBar';
import { useCommentRows } from './useCommentRows';
import { useShowCommentsWhileWriting } from './useShowCommentsWhileWriting';

// Clearing web data resolves without doing anything in these tests.
jest.mock('@/Platform/WebPage/cookies', () => ({ clearWebData: async () => {} }));

/** Selects a reason for a report in the mocked action sheet. */
let mockSelectReason: (index: number) => void = () => {};
// Jest moves this call above the imports and lets the factory use outer variables only if their
// names start with `mock`, so the prefix of `mockSelectReason` must stay.
jest.mock('@/Components/useActionSheet', () => ({
  useActionSheet: () => (_: object, answer: typeof mockSelectReason) => {
    // Keeps the callback of the sheet that was opened last. `report` calls it later to choose a
    // reason.
    mockSelectReason = answer;
  },
}));
/**
 * The only reason on offer. `readForm` also needs its title to recognize a report without a text
 * of its own.
 */
const reason = { id: '1', title: '垃圾广告' };

/**
 * The number of seeds that the random test runs. Its timeout grows with it: 30 histories get
 * 60,000 + 30 * 2000 = 120,000 ms.
 */
const HISTORIES = Number(process.env.HISTORIES ?? 30);

/** Two pages of a pager, each with two comments by other users. */
const articles = ['灯塔', '渡口'].map((title) => ({
  articleId: title,
  title,
  mainCategory: '',
  commentUrl: title,
  comments: ['甲', '乙'].map((name) =>
    createSampleComment({ articleId: title, id: `${title}${name}`, username: `${title}${name}` }),
  ),
}));
type Article = (typeof articles)[number];

/**
 * The ways a post can end. The last two both look like a broken connection to the app, but only
 * "posted without response" puts a comment into the thread.
 */
const outcomes = ['accepted', 'rejected', 'posted without response', 'lost'] as const;
type Outcome = (typeof outcomes)[number];
/** `purpose`: the note above the input, for example "正在回复灯塔甲". Empty for comments. */
type Sent = { text: string; purpose: string; article: string };
/**
 * A post that the server has received but not answered. Calling `answer` resolves the promise that
 * the server's response waits for.
 */
type PendingRequest = Sent & { answer: (outcome: Outcome) => void };

/**
 * Translates a request into the terms of `read`, so that a test can compare what was sent with
 * what was shown. Returns undefined for a form without a text field, which the server then treats
 * as a request for the thread.
 */
function readForm(form: Record<string, string>): Sent | undefined {
  const { content, report_content, comment_id = '', comment_url = '', parent_id = '0' } = form;
  // A report without a text arrives with the title of the reason instead, so that title counts as
  // an empty text. The article comes from the comment id: "灯塔甲" is cut to "灯塔".
  if (report_content !== undefined)
    return {
      text: report_content === reason.title ? '' : report_content,
      purpose: `正在举报${comment_id}的评论`,
      article: comment_id.slice(0, 2),
    };
  // Compares with undefined because an empty `content` is still a post and not a request for the
  // thread.
  if (content === undefined) return;
  // A parent id of "0" marks a comment. The id can stand in for the name in the note because the
  // sample comments use the same string for both: "灯塔甲" gives "正在回复灯塔甲".
  const purpose = parent_id === '0' ? '' : `正在回复${parent_id}`;
  return { text: content, purpose, article: comment_url };
}

/**
 * Shared by the tests. Each call of `openBar` replaces its `respond` function.
 */
const server = createFakeServer();

/** On real screens, this scrolls to the start of the thread. */
const showComments = jest.fn(() => () => {});

/**
 * The props from the latest render, so that `send` can call the handlers directly, without a
 * button.
 */
let barProps: ReturnType<typeof useCommentBar>;
/**
 * Combines the hooks for the input and the rows on one screen. The `bar` view separates the
 * buttons of the input from those in the rows.
 */
function Page({ article, screenKey }: { article: Article; screenKey: string }) {
  useShowCommentsWhileWriting(screenKey, article.articleId, showComments);
  barProps = useCommentBar(screenKey, article);
  const { rows } = useCommentRows(screenKey, article);
  return (
    <>
      {rows}
      <View testID="bar">
        <ArticleInput article={article} {...barProps} />
      </View>
    </>
  );
}

/** Opens a comment bar. Returns functions that simulate the user and the server, and read the screen. */
async function openBar() {
  // Also called by `restart`, where the new app begins with what AsyncStorage contains.
  const start = () =>
    startApp(account, comments, pickSlices(backend, components, i18n, navigation));
  let app = await start();
  const key = app.getState().navigation.currentRouteKey ?? '';
  const pendingRequests: PendingRequest[] = [];
  let lastId = 0;
  // Applies only to requests for the thread. Posts are answered by their outcome.
  let threadStatus = 200;
  /** The user's comments and replies that the server has posted without a response, in the format of the API. */
  const posted: Record<string, string | undefined>[] = [];
  /** Returns the two comments by other users with the posted replies, followed by the posted comments. */
  const getThread = (title: string) => [
    ...articles
      .flatMap(({ comments }) => comments)
      .filter(({ articleId }) => articleId === title)
      .map(({ id, username, userId, message }) => ({
        id,
        username,
        commentUserId: userId,
        commentContent: message,
        children: posted.filter(({ commentParentId }) => commentParentId === id),
      })),
    ...posted.filter(
      ({ article, commentParentId }) => article === title && commentParentId === '0',
    ),
  ];
  // Answers profile and thread requests at once, but holds a post until a test chooses its
  // outcome.
  server.respond = async ({ service, body }) => {
    if (service === 'VX_PROFILE_API')
      return { body: { result: { account: { tokens: { comment: 'me' } } } } };
    const form = body as Record<string, string>;
    const sent = readForm(form);
    if (!sent) {
      const commentList = getThread(form.key ?? '');
      return {
        status: threadStatus,
        body: { applicationCode: 'P0000', commentList, count: commentList.length },
      };
    }
    // Read before the wait, because the user can change until the answer comes. The posted comment
    // must belong to the account that sent it.
    const { accountId } = app.getState().auth;
    const { promise, resolve: answer } = Promise.withResolvers<Outcome>();
    pendingRequests.push({ ...sent, answer });
    const outcome = await promise;
    const isReport = sent.purpose.includes('举报');
    // The comment enters the thread before the error below is thrown, so the app can learn of it
    // only by loading the thread. Reports never appear there.
    if (outcome === 'posted without response' && !isReport)
      posted.push({
        id: String(++lastId),
        article: sent.article,
        commentUserId: `zabro_${accountId}`,
        commentContent: sent.text,
        commentParentId: form.parent_id,
      });
    // A rejection is a complete response with an error code, unlike the lost connections below.
    if (outcome === 'rejected') return { body: { applicationCode: 'P0018' } };
    if (outcome !== 'accepted') throw new Error('connection lost');
    // P0022: a moderator must approve the comment, so the thread doesn't contain it yet.
    return { body: { applicationCode: isReport ? 'P0000' : 'P0022' } };
  };

  // The page on screen. `switchPage` reassigns it, and `read`, `report` and `page` calls follow
  // it.
  let [article] = articles as [Article, Article];
  // Without an article, only the page is unmounted while the store stays. The `key` makes React
  // mount a new page for another article, so no component state moves from one to the other.
  const page = (shown?: Article) => (
    <Provider store={app}>
      <NavigationRouteContext value={{ key, name: 'ArticleDetail', params: undefined }}>
        {shown && <Page key={shown.articleId} article={shown} screenKey={key} />}
      </NavigationRouteContext>
    </Provider>
  );
  await render(page(article));
  const dispatch = (...actions: Action[]) => act(() => app.dispatchAndFlush(...actions));
  /** Waits until the app has handled a response, also if it then reloads the thread. */
  const settle = async () => {
    // Each empty dispatch gives waiting promises another turn. Several are needed because handling
    // one response can start a further request.
    for (let turn = 0; turn < 5; turn++) await dispatch();
  };
  // The pattern accepts any placeholder that isn't empty, since the wording can change with the
  // state of the input. The query throws unless exactly one input matches.
  const getInput = () => screen.getByPlaceholderText(/./);
  // Looks only inside the bar, because the rows have buttons too. Does nothing if no enabled
  // button matches, so random actions may call it in any state.
  const press = async (name: RegExp) => {
    const bar = within(screen.getByTestId('bar'));
    const button = bar.queryByRole('button', { name, disabled: false });
    if (button) await fireEvent.press(button);
  };
  return {
    pendingRequests,
    posted,
    setThreadStatus(status: number) {
      threadStatus = status;
    },
    // Takes a snapshot of the screen. The input counts as typing if it has a change handler, and
    // as locked if a button is busy.
    read: () => ({
      article: article.title,
      text: getInput().props.value as string,
      purpose: screen.queryByText(/^正在/)?.children.join('') ?? '',
      isTyping: getInput().props.onChangeText !== undefined,
      isLocked: screen.queryByRole('button', { busy: true }) !== null,
    }),
    write: (text: string) => fireEvent.changeText(getInput(), text),
    pressInput: () => press(/^发表评论/),
    hideKeyboard: () => fireEvent(getInput(), 'endEditing'),
    // Taps the nth reply button in screen order. Does nothing if there is none.
    async reply(nth: number) {
      const button = screen.getAllByRole('button', { name: '回复' })[nth];
      if (button) await fireEvent.press(button);
    },
    // The dispatch must come first: opening the sheet sets `mockSelectReason`, which then picks
    // the first reason.
    async report(nth: number) {
      const comment = article.comments[nth] ?? createSampleComment();
      const action = { type: 'chooseReportType', comment } as const;
      await dispatch(ArticleDetailActions.setArticleDetailAction(key, action));
      await act(async () => mockSelectReason(0));
    },
    /** Also calls the handlers of the unlocked input again, as the OS can report another tap and key press late. */
    async send() {
      // Saved before the tap, because the next render replaces `barProps` with the props of the
      // locked input.
      const { onPressSendButton, onChangeDraft } = barProps;
      const before = pendingRequests.length;
      await press(/^发布|^举报/);
      await settle();
      // If nothing was sent, a further tap would be a first one and not a late repetition.
      if (pendingRequests.length === before) return;
      await act(async () => {
        // The repeated tap must not send a second request, and "晚了" must not replace the text that
        // was sent.
        onPressSendButton();
        onChangeDraft({ text: '晚了' });
      });
      await settle();
    },
    // Answers the oldest request first. Without a pending request, it only lets the app settle.
    async answer(outcome: Outcome) {
      pendingRequests.shift()?.answer(outcome);
      await settle();
    },
    async switchPage() {
      article = articles.find((one) => one !== article) ?? article;
      await screen.rerender(page(article));
      await settle();
    },
    // Unmounts the page and mounts it again with the same store, which starts its hooks anew.
    async leaveAndReturn() {
      await screen.rerender(page());
      await screen.rerender(page(article));
      await settle();
    },
    async signIn(uId: number) {
      await dispatch(
        AuthActions.authLogIn({ authorization: createJwt({ uId }) }),
        ReportActions.getReportCommentTypesSuccess([reason]),
      );
      await settle();
    },
    signOut: () => dispatch(AuthActions.signOut()),
    expireSession: () => dispatch(AuthActions.tokenRejected(['sso'])),
    /** The OS kills the app before the pending responses arrive. */
    async restart(outcome: Outcome) {
      // Copied before anything else, because the old app can still write to the storage while it
      // is unmounted and receives its answers.
      const stored = await AsyncStorage.multiGet(await AsyncStorage.getAllKeys());
      await screen.unmount();
      // Lets the server finish the posts and empties the list, so no request of the old app
      // remains pending for the new one.
      for (const { answer } of pendingRequests.splice(0)) answer(outcome);
      await app.run();
      // Puts the copied values back over those that the old app has written since, as a killed app
      // couldn't have written them.
      await AsyncStorage.multiSet(stored.map(([key, value]) => [key, value ?? '']));
      // The server, `page` and `dispatch` read this variable at each call, so from here on they
      // use the new app.
      app = await start();
      await render(page(article));
      await settle();
    },
  };
}

// Drafts and sessions stored by one test would otherwise be there when the next one starts the
// app.
beforeEach(() => AsyncStorage.clear());

type Bar = Awaited<ReturnType<typeof openBar>>;
/**
 * Leaves the request pending, so the caller decides what happens before the answer.
 */
const sendComment = async (bar: Bar) => {
  await bar.pressInput();
  await bar.write('好');
  await bar.send();
};

// Each row has a name, the steps and the expected part of the final `read`. The user is already
// signed in as account 7 when the steps start.
test.each<[string, (bar: Bar) => Promise<void>, object]>([
  [
    'a reply stays a reply if the user continues it with the comment button and writes it again',
    async (bar) => {
      await bar.reply(0);
      await bar.write('好');
      await bar.hideKeyboard();
      await bar.pressInput();
      // Emptying the text while the input is still open doesn't end the reply. In the third row,
      // leaving the emptied input does.
      await bar.write('');
      await bar.write('你好');
    },
    { text: '你好', purpose: '正在回复灯塔甲' },
  ],
  [
    "the page doesn't scroll to the start of the thread if the comment button continues a reply",
    async (bar) => {
      await bar.reply(0);
      await bar.write('好');
      await bar.hideKeyboard();
      // Forgets the calls that starting the reply may have caused, so that only the next press
      // counts.
      showComments.mockClear();
      await bar.pressInput();
      expect(showComments).not.toHaveBeenCalled();
    },
    { isTyping: true },
  ],
  [
    'a comment starts if the user has cleared a reply and left the input',
    async (bar) => {
      await bar.reply(0);
      await bar.write('好');
      await bar.write('');
      await bar.hideKeyboard();
      await bar.pressInput();
      await bar.write('大家好');
    },
    { text: '大家好', purpose: '' },
  ],
  [
    'a rejected comment stays a comment, even if the user has tapped a reply button meanwhile',
    async (bar) => {
      await sendComment(bar);
      // The comment is still pending here, so this tap must not turn its text into a reply.
      await bar.reply(0);
      await bar.answer('rejected');
    },
    { text: '好', purpose: '' },
  ],
  [
    'a posted comment is cleared after a restart, if the response was lost because the OS killed the app',
    async (bar) => {
      await sendComment(bar);
      await bar.restart('posted without response');
    },
    { text: '' },
  ],
  [
    'a posted comment is cleared after the next sign-in, if the response was lost because the session expired',
    async (bar) => {
      await sendComment(bar);
      // The session ends while the request is pending. The server still posts the comment for
      // account 7, which signs in again below.
      await bar.expireSession();
      await bar.answer('posted without response');
      await bar.leaveAndReturn();
      await bar.signIn(7);
    },
    { text: '' },
  ],
  [
    'a posted comment is cleared when the thread loads, if the network has failed',
    async (bar) => {
      await sendComment(bar);
      // The thread can't be loaded after the failure, so the app can't know yet that the comment
      // was posted. It has to keep the text and unlock the input.
      bar.setThreadStatus(503);
      await bar.answer('posted without response');
      expect(bar.read()).toMatchObject({ text: '好', isLocked: false });
      bar.setThreadStatus(200);
      await bar.leaveAndReturn();
    },
    { text: '' },
  ],
])('%s', async (_, run, expected) => {
  const bar = await openBar();
  await bar.signIn(7);
  await run(bar);
  expect(bar.read()).toMatchObject({ ...expected, isLocked: false });
});

// All histories share one app, so a seed continues from the state that earlier seeds have left. To
// repeat a failure, run the seeds from 1 again.
test(
  'random user actions never lose a text, send it twice, show it to another account or lock the input forever',
  async () => {
    const bar = await openBar();
    const { pendingRequests } = bar;
    let accountId = 7;
    /** The texts that the server has not accepted yet, by account and place. */
    const written = new Map<string, { text: string; purpose: string }>();
    // A comment and a reply share one place per article, while each reported comment has its own.
    // For account 7 the keys are "7 灯塔" and "7 正在举报灯塔甲的评论".
    const getKey = ({ article, purpose }: Pick<Sent, 'article' | 'purpose'>) =>
      `${accountId} ${purpose.includes('举报') ? purpose : article}`;
    const isSame = (one: Pick<Sent, 'article' | 'purpose'>) => (other: Sent) =>
      getKey(one) === getKey(other);

    /** What the last tap on a button has started: a comment, a reply or a report. */
    let startedPurpose = '';
    // Reads the screen before typing, because emptying the input can change its purpose and
    // thereby the key.
    const write = async (text: string) => {
      const shown = bar.read();
      if (!shown.isTyping) return;
      await bar.write(text);
      if (text) written.set(getKey(shown), { text, purpose: shown.purpose });
      else {
        written.delete(getKey(shown));
        // Without a text, the input returns to what the last tap started, even if the removed
        // draft had another purpose.
        expect(bar.read().purpose).toBe(startedPurpose);
      }
    };
    const send = async () => {
      const { isTyping, text, purpose, article } = bar.read();
      if (!isTyping) return;
      // A report can be sent without a text because it has a reason.
      const canSend = text !== '' || purpose.includes('举报');
      const before = pendingRequests.length;
      await bar.send();
      // Matching arrays must have equal lengths, so this also fails if the repeated tap in
      // `bar.send` adds a second request.
      expect(pendingRequests.slice(before)).toMatchObject(
        canSend ? [{ text, purpose, article }] : [],
      );
      if (canSend && text) written.set(getKey({ article, purpose }), { text, purpose });
    };
    const answer = async (outcome: Outcome) => {
      const [request] = pendingRequests;
      if (!request) return;
      await bar.answer(outcome);
      // Only an accepted text leaves the model here. `check` removes one that was posted without a
      // response, and the other outcomes keep it.
      if (outcome === 'accepted') written.delete(getKey(request));
      const { isTyping, ...shown } = bar.read();
      if (isTyping && outcome === 'rejected' && getKey(request) === getKey(shown))
        expect(shown.purpose).toBe(request.purpose);
    };
    // Skips an open or locked input. Otherwise the comment button must resume the stored draft
    // with its purpose, or start a comment if there is none.
    const continueDraft = async () => {
      const before = bar.read();
      if (before.isTyping || before.isLocked) return;
      await bar.pressInput();
      const { purpose, isTyping } = bar.read();
      startedPurpose = written.get(getKey(before))?.purpose ?? '';
      expect([isTyping, purpose]).toEqual([true, startedPurpose]);
    };
    const reply = async (nth: number) => {
      const { article } = bar.read();
      // The empty purpose gives the key of the article, so a pending comment or reply counts but a
      // pending report doesn't. While locked, the tap must not start a reply.
      const isLocked = pendingRequests.some(isSame({ article, purpose: '' }));
      await bar.reply(nth);
      if (!isLocked) startedPurpose = `正在回复${article}${'甲乙'[nth]}`;
    };
    const report = async (nth: number) => {
      await bar.report(nth);
      startedPurpose = bar.read().purpose;
    };
    const changeAccount = (end: () => Promise<void>) => async (nth: number) => {
      await end();
      // Checked before anyone signs in again: without a user, the screen must show neither the
      // draft nor a lock.
      expect(bar.read()).toMatchObject({ text: '', isTyping: false, isLocked: false });
      // The responses to the previous user arrive after the sign-out.
      for (const request of pendingRequests.splice(0)) request.answer(getOutcome(nth));
      // Gives account 7 or 8, so the same user can also return and must then find the drafts that
      // an expired session has kept.
      accountId = 7 + nth;
      await bar.signIn(accountId);
    };
    const signOut = async () => {
      await bar.signOut();
      // Signing out discards the drafts of this account only. An expired session leaves them in
      // the model.
      for (const key of written.keys()) if (key.startsWith(`${accountId} `)) written.delete(key);
    };
    const getOutcome = (nth: number) => (nth === 0 ? 'rejected' : 'posted without response');
    // Numbers the texts "第1句", "第2句" and so on. `check` finds posted texts by their content, so
    // they must be unique.
    let count = 0;
    const writeNext = () => write(`第${++count}句`);
    // An action that is listed three times takes three of the 20 indexes. Changing the list or its
    // order changes the history of each seed.
    const userActions: ((nth: number) => Promise<void>)[] = [
      continueDraft,
      reply,
      report,
      writeNext,
      writeNext,
      writeNext,
      () => write(''),
      bar.hideKeyboard,
      send,
      send,
      send,
      ...outcomes.map((outcome) => () => answer(outcome)),
      bar.switchPage,
      bar.leaveAndReturn,
      changeAccount(bar.expireSession),
      changeAccount(signOut),
      (nth) => bar.restart(getOutcome(nth)),
    ];
    // First drops the texts that the server has posted. Then the screen must show exactly the
    // remaining text for its place, and be locked only while a request from that place is pending.
    const check = () => {
      for (const { commentContent } of bar.posted)
        for (const [key, { text }] of written) if (text === commentContent) written.delete(key);
      const shown = bar.read();
      expect(shown).toMatchObject({
        text: written.get(getKey(shown))?.text ?? '',
        isLocked: pendingRequests.some(isSame(shown)),
      });
    };

    await bar.signIn(accountId);
    for (let seed = 1; seed <= HISTORIES; seed++) {
      const random = createSeededRandom(seed);
      for (let step = 0; step < 40; step++) {
        // The first number selects the action, the second one a comment, an account or an outcome,
        // depending on the action.
        await userActions[random(userActions.length)]?.(random(2));
        check();
      }
      // Rejection ends the locks but keeps the texts, so the next loop can check that both pages
      // still show them.
      while (pendingRequests.length) await answer('rejected');
      // Two switches visit both pages and end on the one where they began.
      for (const _ of articles) {
        await bar.switchPage();
        check();
      }
      // Empties the array in place, because the fake server reads the same array.
      bar.posted.length = 0;
      // Mocked components record each render. Without this line, 2000 histories run out of memory.
      jest.clearAllMocks();
    }
  },
  60_000 + HISTORIES * 2000,
);
