import AsyncStorage from '@react-native-async-storage/async-storage';
import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { AuthActions } from '@/Account/SignOn/AuthRedux';
import { createJwt, fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { createSeededRandom } from '@/Store/createSeededRandom';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { ArticleInput } from './ArticleInput';
import { comments } from './feature';
import { ReportActions } from './ReportRedux';
import { sampleComment } from './sampleComments';
import { useCommentBar } from './useCommentBar';

jest.mock('@/Platform/appState', () => jest.requireActual('@/Platform/appState.web'));

/** The native action sheet with the reasons for a report. */
let mockChoose: (index: number) => void = () => {};
jest.mock('@/Components/useActionSheet', () => ({
  useActionSheet: () => (_: object, answer: typeof mockChoose) => {
    mockChoose = answer;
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
    sampleComment({ articleId: title, id: `${title}${name}`, username: `${title}${name}` }),
  ),
}));
type Article = (typeof articles)[number];

type Sent = { text: string; aim: string; answer: (isTaken: boolean) => void };
const server = fakeServer();

/** What a text is for: the article, and the note above the input. */
const aimIn = (article: string, note = '') => `${article} ${note}`;

function readForm(form: Record<string, string>): Pick<Sent, 'text' | 'aim'> | undefined {
  const { content, report_content, comment_id = '', comment_url = '', parent_id = '0' } = form;
  if (report_content !== undefined) {
    const aim = aimIn(comment_id.slice(0, 2), `正在举报${comment_id}的评论`);
    return { text: report_content, aim };
  }
  const note = parent_id === '0' ? '' : `正在回复${parent_id}`;
  return content === undefined ? undefined : { text: content, aim: aimIn(comment_url, note) };
}

const Bar = ({ article, screenKey }: { article: Article; screenKey: string }) => (
  <ArticleInput article={article} {...useCommentBar(screenKey, article)} />
);

/** Signs in a member and opens a comment bar. Returns what the user can do and see. */
async function startReading() {
  const start = () =>
    startApp(account, comments, withSlicesOnly(backend, components, i18n, navigation));
  let app = await start();
  const key = app.getState().navigation.currentRouteKey ?? '';
  const onTheirWay: Sent[] = [];
  /** The texts that the server has accepted, and what each was for. */
  const taken: [text: string, aim: string][] = [];
  server.respond = async ({ service, body }) => {
    if (service === 'VX_PROFILE_API')
      return { body: { result: { account: { tokens: { comment: 'me' } } } } };
    const sent = readForm(body as Record<string, string>);
    if (!sent) return { body: { applicationCode: 'P0000', commentList: [] } };
    const { promise, resolve: answer } = Promise.withResolvers<boolean>();
    onTheirWay.push({ ...sent, answer });
    if (!(await promise)) return { body: { applicationCode: 'P0018' } };
    if (sent.text !== reason.title) taken.push([sent.text, sent.aim]);
    // The server holds comments for approval, so they don't appear in the thread.
    return { body: { applicationCode: sent.aim.includes('举报') ? 'P0000' : 'P0022' } };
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
  const settle = () => act(() => app.begin());
  const rest = async () => {
    await act(() => browserDevice.setAppState('background'));
    await settle();
  };
  const field = () => screen.getByPlaceholderText(/./);
  const press = async (name: RegExp) => {
    const button = screen.queryByRole('button', { name, disabled: false });
    if (button) await fireEvent.press(button);
  };
  const atComment = (type: 'reply' | 'chooseReportType') => async (nth: number) => {
    const comment = article.comments[nth] ?? sampleComment();
    const action = ArticleDetailActions.setArticleDetailAction(key, { type, comment });
    await act(() => app.begin(action));
  };
  return {
    taken,
    onTheirWay,
    text: (): string => field().props.value,
    hint: (): string => field().props.placeholder,
    aim: () => aimIn(article.title, screen.queryByText(/^正在/)?.children.join('')),
    isTyping: () => field().props.onChangeText !== undefined,
    /** Whether other users will see the text below the current article. */
    isPublicHere: ({ aim }: Sent) => aim.startsWith(article.title) && !aim.includes('举报'),
    write: (text: string) => fireEvent.changeText(field(), text),
    pressField: () => press(/^发表评论/),
    putKeyboardAway: () => fireEvent(field(), 'endEditing'),
    reply: atComment('reply'),
    async report(nth: number, choice = REASON) {
      await atComment('chooseReportType')(nth);
      await act(async () => mockChoose(choice));
    },
    send: () => press(/^发布|^举报/),
    async answer(isTaken: boolean) {
      onTheirWay.shift()?.answer(isTaken);
      await settle();
    },
    async turn() {
      article = articles.find((one) => one !== article) ?? article;
      await screen.rerender(page(article));
    },
    async leaveAndReturn() {
      await screen.rerender(page());
      await screen.rerender(page(article));
    },
    rest,
    /** The OS kills the app in the background, before the pending responses arrive. */
    async end() {
      await rest();
      const keys = await AsyncStorage.getAllKeys();
      const stored = await AsyncStorage.multiGet(keys);
      await screen.unmount();
      for (const { answer } of onTheirWay.splice(0)) answer(false);
      await app.run();
      await AsyncStorage.multiSet(stored.map(([key, value]) => [key, value ?? '']));
      app = await start();
      await render(page(article));
      await settle();
    },
    settle,
  };
}

test('whatever he does meanwhile, each text goes out once, as what he wrote it for', async () => {
  const reader = await startReading();
  const { text, aim, taken, onTheirWay } = reader;
  /** What each text is for now. */
  const meant = new Map<string, string>();
  /**
   * What each text was written for or last sent for. If the user has reused it for something else and
   * leaves the input, this applies again.
   */
  const begun = new Map<string, string>();
  const sent = new Set<string>();
  const isCalledRight = () => {
    if (text() && reader.isTyping()) expect([text(), aim()]).toEqual([text(), meant.get(text())]);
  };
  let count = 0;
  const rewrite = async () => {
    if (!reader.isTyping()) return;
    meant.delete(text());
    const draft = `第${++count}句`;
    meant.set(draft, aim());
    begun.set(draft, aim());
    if (sent.has(text())) sent.add(draft);
    await reader.write(draft);
  };
  const erase = async () => {
    if (!reader.isTyping()) return;
    meant.delete(text());
    await reader.write('');
  };
  /**
   * Taps the input, which starts a comment or resumes the visible draft. A text that is being sent can't be
   * edited.
   */
  const comment = async () => {
    if (reader.isTyping()) return;
    const before = text();
    const isSeen = onTheirWay.some((one) => one.text === (before || reader.hint()));
    await reader.pressField();
    if (isSeen) expect(reader.isTyping()).toBe(false);
    if (!reader.isTyping()) return;
    if (!before) expect(onTheirWay.filter(reader.isPublicHere)).toEqual([]);
    expect(aim()).not.toContain('举报');
    if (!before && aim().includes('回复')) expect(sent).toContain(text());
  };
  /** The text in the input is reused for what the user does next. */
  const takingAlong = (begin: (nth: number) => Promise<void>) => async (nth: number) => {
    const along = onTheirWay.some((one) => one.text === text()) ? '' : text();
    await begin(nth);
    if (along && reader.isTyping()) meant.set(along, aim());
  };
  const reply = takingAlong(reader.reply);
  const report = takingAlong(reader.report);
  const send = async () => {
    if (reader.isTyping()) {
      sent.add(text());
      begun.set(text(), aim());
    }
    await reader.send();
  };
  const andWrite = (begin: (nth: number) => Promise<void>) => async (nth: number) => {
    await begin(nth);
    await reader.settle();
    isCalledRight();
    if (!text()) await rewrite();
  };
  const moves = [
    comment,
    reply,
    (nth: number) => reader.report(nth, CANCEL),
    andWrite(comment),
    andWrite(reply),
    andWrite(report),
    rewrite,
    erase,
    reader.putKeyboardAway,
    send,
    send,
    (nth: number) => reader.answer(nth === 0),
    reader.turn,
    reader.leaveAndReturn,
    reader.rest,
    reader.end,
  ];
  const play = async (move: () => Promise<void> | undefined) => {
    const before = text();
    await move();
    await reader.settle();
    const was = begun.get(before);
    if (was && text() !== before && meant.has(before)) meant.set(before, was);
    isCalledRight();
  };
  const sendAll = async (begin: (nth: number) => Promise<void>, nth = 0) => {
    let isFound = true;
    while (isFound) {
      await begin(nth);
      await reader.settle();
      isCalledRight();
      await reader.send();
      await reader.settle();
      isFound = onTheirWay.some((one) => meant.has(one.text));
      while (onTheirWay.length) await reader.answer(true);
    }
  };

  for (let seed = 1; seed <= 20; seed++) {
    const random = createSeededRandom(seed);
    for (let step = 0; step < 40; step++) {
      await play(() => moves[random(moves.length)]?.(random(2)));
    }
    while (onTheirWay.length) await reader.answer(true);
    for (const _ of articles) {
      await play(reader.turn);
      await sendAll(comment);
      for (const nth of [0, 1]) {
        await sendAll(reply, nth);
        await sendAll(report, nth);
      }
    }
    expect(taken.toSorted()).toEqual([...meant].toSorted());
  }
  // Takes a few seconds, but much longer on a busy machine.
}, 180_000);
