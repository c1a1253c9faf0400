import AsyncStorage from '@react-native-async-storage/async-storage';
import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { AuthActions } from '@/Account/Sso/AuthRedux';
import { createFakeServer, createJwt } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { createSeededRandom } from '@/Store/createSeededRandom';
import { pickSlices, startApp } from '@/Store/startApp';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { ArticleInput } from './ArticleInput';
import { comments } from './feature';
import { ReportActions } from './ReportRedux';
import { createSampleComment } from './sampleComments';
import { useCommentBar } from './useCommentBar';

jest.mock('@/Platform/appState', () => jest.requireActual('@/Platform/appState.web'));

/** Selects a reason for a report in the mocked action sheet. */
let mockSelectReason: (index: number) => void = () => {};
jest.mock('@/Components/useActionSheet', () => ({
  useActionSheet: () => (_: object, answer: typeof mockSelectReason) => {
    mockSelectReason = answer;
  },
}));
const reason = { id: '1', title: '垃圾广告' };
const [REASON, CANCEL] = [0, 1];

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

type PendingRequest = { text: string; purpose: string; answer: (isAccepted: boolean) => void };
const server = createFakeServer();

/** Returns the article's title and, for replies and reports, the note above the input. */
const describePurpose = (article: string, note = '') => `${article} ${note}`;

function readForm(
  form: Record<string, string>,
): Pick<PendingRequest, 'text' | 'purpose'> | undefined {
  const { content, report_content, comment_id = '', comment_url = '', parent_id = '0' } = form;
  if (report_content !== undefined) {
    const purpose = describePurpose(comment_id.slice(0, 2), `正在举报${comment_id}的评论`);
    return { text: report_content, purpose };
  }
  const note = parent_id === '0' ? '' : `正在回复${parent_id}`;
  return content === undefined
    ? undefined
    : { text: content, purpose: describePurpose(comment_url, note) };
}

const Bar = ({ article, screenKey }: { article: Article; screenKey: string }) => (
  <ArticleInput article={article} {...useCommentBar(screenKey, article)} />
);

/**
 * Signs in a member and opens a comment bar. Returns functions that simulate the user and read the screen.
 */
async function startUser() {
  const start = () =>
    startApp(account, comments, pickSlices(backend, components, i18n, navigation));
  let app = await start();
  const key = app.getState().navigation.currentRouteKey ?? '';
  const pendingRequests: PendingRequest[] = [];
  /** The comments, replies and reports that the server has accepted. For `purpose`, see `describePurpose`. */
  const acceptedTexts: [text: string, purpose: string][] = [];
  server.respond = async ({ service, body }) => {
    if (service === 'VX_PROFILE_API')
      return { body: { result: { account: { tokens: { comment: 'me' } } } } };
    const sent = readForm(body as Record<string, string>);
    if (!sent) return { body: { applicationCode: 'P0000', commentList: [] } };
    const { promise, resolve: answer } = Promise.withResolvers<boolean>();
    pendingRequests.push({ ...sent, answer });
    if (!(await promise)) return { body: { applicationCode: 'P0018' } };
    if (sent.text !== reason.title) acceptedTexts.push([sent.text, sent.purpose]);
    // P0022: a moderator must approve the comment, so the thread doesn't contain it yet.
    return { body: { applicationCode: sent.purpose.includes('举报') ? 'P0000' : 'P0022' } };
  };
  await app.run(
    AuthActions.authLogIn({ authorization: createJwt({ uId: 7 }) }),
    ReportActions.getReportCommentTypesSuccess([reason]),
  );

  let [article] = articles as [Article, Article];
  const page = (shown?: Article) => (
    <Provider store={app}>
      <NavigationRouteContext value={{ key, name: 'ArticleDetail', params: undefined }}>
        {shown && <Bar key={shown.articleId} article={shown} screenKey={key} />}
      </NavigationRouteContext>
    </Provider>
  );
  await render(page(article));
  const settle = () => act(() => app.dispatchAndFlush());
  const moveToBackground = async () => {
    await act(() => browserDevice.setAppState('background'));
    await settle();
  };
  const getInput = () => screen.getByPlaceholderText(/./);
  const press = async (name: RegExp) => {
    const button = screen.queryByRole('button', { name, disabled: false });
    if (button) await fireEvent.press(button);
  };
  const atComment = (type: 'reply' | 'chooseReportType') => async (nth: number) => {
    const comment = article.comments[nth] ?? createSampleComment();
    const action = ArticleDetailActions.setArticleDetailAction(key, { type, comment });
    await act(() => app.dispatchAndFlush(action));
  };
  return {
    acceptedTexts,
    pendingRequests,
    text: (): string => getInput().props.value,
    hint: (): string => getInput().props.placeholder,
    purpose: () => describePurpose(article.title, screen.queryByText(/^正在/)?.children.join('')),
    isTyping: () => getInput().props.onChangeText !== undefined,
    /** Whether the request posts a comment or reply to the current article. Reports are not public. */
    isPublicBelowArticle: ({ purpose }: PendingRequest) =>
      purpose.startsWith(article.title) && !purpose.includes('举报'),
    write: (text: string) => fireEvent.changeText(getInput(), text),
    pressField: () => press(/^发表评论/),
    hideKeyboard: () => fireEvent(getInput(), 'endEditing'),
    reply: atComment('reply'),
    async report(nth: number, choice = REASON) {
      await atComment('chooseReportType')(nth);
      await act(async () => mockSelectReason(choice));
    },
    send: () => press(/^发布|^举报/),
    async answer(isAccepted: boolean) {
      pendingRequests.shift()?.answer(isAccepted);
      await settle();
    },
    async switchPage() {
      article = articles.find((one) => one !== article) ?? article;
      await screen.rerender(page(article));
    },
    async leaveAndReturn() {
      await screen.rerender(page());
      await screen.rerender(page(article));
    },
    moveToBackground,
    /** The OS kills the app in the background, before the pending responses arrive. */
    async killApp() {
      await moveToBackground();
      const keys = await AsyncStorage.getAllKeys();
      const stored = await AsyncStorage.multiGet(keys);
      await screen.unmount();
      for (const { answer } of pendingRequests.splice(0)) answer(false);
      await app.run();
      await AsyncStorage.multiSet(stored.map(([key, value]) => [key, value ?? '']));
      app = await start();
      await render(page(article));
      await settle();
    },
    settle,
  };
}

test('after random user actions each text is sent exactly once, for its correct purpose', async () => {
  const user = await startUser();
  const { text, purpose, acceptedTexts, pendingRequests } = user;
  /**
   * Maps each text to what it would be sent as now, for example as a reply to a certain comment. See
   * `describePurpose`.
   */
  const purposes = new Map<string, string>();
  /** What the user wrote a text as, or last sent it as. An unsent reply can become a comment again. */
  const originalPurposes = new Map<string, string>();
  const sent = new Set<string>();
  const expectCorrectPurpose = () => {
    if (text() && user.isTyping())
      expect([text(), purpose()]).toEqual([text(), purposes.get(text())]);
  };
  let count = 0;
  const rewrite = async () => {
    if (!user.isTyping()) return;
    purposes.delete(text());
    const draft = `第${++count}句`;
    purposes.set(draft, purpose());
    originalPurposes.set(draft, purpose());
    if (sent.has(text())) sent.add(draft);
    await user.write(draft);
  };
  const erase = async () => {
    if (!user.isTyping()) return;
    purposes.delete(text());
    await user.write('');
  };
  /** Starts a comment or resumes the visible draft. Has no effect while the visible text is being sent. */
  const comment = async () => {
    if (user.isTyping()) return;
    const before = text();
    const isSeen = pendingRequests.some((one) => one.text === (before || user.hint()));
    await user.pressField();
    if (isSeen) expect(user.isTyping()).toBe(false);
    if (!user.isTyping()) return;
    if (!before) expect(pendingRequests.filter(user.isPublicBelowArticle)).toEqual([]);
    expect(purpose()).not.toContain('举报');
    if (!before && purpose().includes('回复')) expect(sent).toContain(text());
  };
  /** Returns a function that starts a reply or report with the text that is already in the input. */
  const reuseText = (begin: (nth: number) => Promise<void>) => async (nth: number) => {
    const reusedText = pendingRequests.some((one) => one.text === text()) ? '' : text();
    await begin(nth);
    if (reusedText && user.isTyping()) purposes.set(reusedText, purpose());
  };
  const reply = reuseText(user.reply);
  const report = reuseText(user.report);
  const send = async () => {
    if (user.isTyping()) {
      sent.add(text());
      originalPurposes.set(text(), purpose());
    }
    await user.send();
  };
  const thenWrite = (begin: (nth: number) => Promise<void>) => async (nth: number) => {
    await begin(nth);
    await user.settle();
    expectCorrectPurpose();
    if (!text()) await rewrite();
  };
  const userActions = [
    comment,
    reply,
    (nth: number) => user.report(nth, CANCEL),
    thenWrite(comment),
    thenWrite(reply),
    thenWrite(report),
    rewrite,
    erase,
    user.hideKeyboard,
    send,
    send,
    (nth: number) => user.answer(nth === 0),
    user.switchPage,
    user.leaveAndReturn,
    user.moveToBackground,
    user.killApp,
  ];
  const runAction = async (move: () => Promise<void> | undefined) => {
    const before = text();
    await move();
    await user.settle();
    const originalPurpose = originalPurposes.get(before);
    if (originalPurpose && text() !== before && purposes.has(before))
      purposes.set(before, originalPurpose);
    expectCorrectPurpose();
  };
  const sendAll = async (begin: (nth: number) => Promise<void>, nth = 0) => {
    let hasMoreDrafts = true;
    while (hasMoreDrafts) {
      await begin(nth);
      await user.settle();
      expectCorrectPurpose();
      await user.send();
      await user.settle();
      hasMoreDrafts = pendingRequests.some((one) => purposes.has(one.text));
      while (pendingRequests.length) await user.answer(true);
    }
  };

  for (let seed = 1; seed <= 20; seed++) {
    const random = createSeededRandom(seed);
    for (let step = 0; step < 40; step++) {
      await runAction(() => userActions[random(userActions.length)]?.(random(2)));
    }
    while (pendingRequests.length) await user.answer(true);
    for (const _ of articles) {
      await runAction(user.switchPage);
      await sendAll(comment);
      for (const nth of [0, 1]) {
        await sendAll(reply, nth);
        await sendAll(report, nth);
      }
    }
    expect(acceptedTexts.toSorted()).toEqual([...purposes].toSorted());
  }
  // The test takes a few seconds, but much longer on a busy machine.
}, 180_000);
