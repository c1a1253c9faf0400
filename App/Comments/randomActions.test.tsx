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
import type { Action } from '@/Store/action';
import { createSeededRandom } from '@/Store/createSeededRandom';
import { pickSlices, startApp } from '@/Store/startApp';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { ArticleInput } from './ArticleInput';
import { comments } from './feature';
import { ReportActions } from './ReportRedux';
import { createSampleComment } from './sampleComments';
import { useCommentBar } from './useCommentBar';

jest.mock('@/Platform/WebPage/cookies', () => ({ clearWebData: async () => {} }));

/** Selects a reason for a report in the mocked action sheet. */
let mockSelectReason: (index: number) => void = () => {};
jest.mock('@/Components/useActionSheet', () => ({
  useActionSheet: () => (_: object, answer: typeof mockSelectReason) => {
    mockSelectReason = answer;
  },
}));
const reason = { id: '1', title: '垃圾广告' };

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

const outcomes = ['accepted', 'rejected', 'posted without response', 'lost'] as const;
type Outcome = (typeof outcomes)[number];
/** `purpose`: the note above the input, for example "正在回复灯塔甲". Empty for comments. */
type Sent = { text: string; purpose: string; article: string };
type PendingRequest = Sent & { answer: (outcome: Outcome) => void };

function readForm(form: Record<string, string>): Sent | undefined {
  const { content, report_content, comment_id = '', comment_url = '', parent_id = '0' } = form;
  if (report_content !== undefined)
    return {
      text: report_content === reason.title ? '' : report_content,
      purpose: `正在举报${comment_id}的评论`,
      article: comment_id.slice(0, 2),
    };
  if (content === undefined) return;
  const purpose = parent_id === '0' ? '' : `正在回复${parent_id}`;
  return { text: content, purpose, article: comment_url };
}

const server = createFakeServer();

let barProps: ReturnType<typeof useCommentBar>;
function Bar({ article, screenKey }: { article: Article; screenKey: string }) {
  barProps = useCommentBar(screenKey, article);
  return <ArticleInput article={article} {...barProps} />;
}

/** Opens a comment bar. Returns functions that simulate the user and the server, and read the screen. */
async function openBar() {
  const start = () =>
    startApp(account, comments, pickSlices(backend, components, i18n, navigation));
  let app = await start();
  const key = app.getState().navigation.currentRouteKey ?? '';
  const pendingRequests: PendingRequest[] = [];
  /** The user's comments that the server has posted. */
  const thread: (Sent & { id: number; userId: string })[] = [];
  server.respond = async ({ service, body }) => {
    if (service === 'VX_PROFILE_API')
      return { body: { result: { account: { tokens: { comment: 'me' } } } } };
    const form = body as Record<string, string>;
    const sent = readForm(form);
    if (!sent) {
      const commentList = thread
        .filter(({ article }) => article === form.key)
        .map(({ id, userId, text }) => ({ id, commentUserId: userId, commentContent: text }));
      return { body: { applicationCode: 'P0000', commentList } };
    }
    const userId = `zabro_${app.getState().auth.accountId}`;
    const { promise, resolve: answer } = Promise.withResolvers<Outcome>();
    pendingRequests.push({ ...sent, answer });
    const outcome = await promise;
    const isReport = sent.purpose.includes('举报');
    if (outcome === 'posted without response' && !isReport)
      thread.push({ ...sent, userId, id: thread.length + 1 });
    if (outcome === 'rejected') return { body: { applicationCode: 'P0018' } };
    if (outcome !== 'accepted') throw new Error('connection lost');
    // P0022: a moderator must approve the comment, so the thread doesn't contain it yet.
    return { body: { applicationCode: isReport ? 'P0000' : 'P0022' } };
  };

  let [article] = articles as [Article, Article];
  const page = (shown?: Article) => (
    <Provider store={app}>
      <NavigationRouteContext value={{ key, name: 'ArticleDetail', params: undefined }}>
        {shown && <Bar key={shown.articleId} article={shown} screenKey={key} />}
      </NavigationRouteContext>
    </Provider>
  );
  await render(page(article));
  const dispatch = (...actions: Action[]) => act(() => app.dispatchAndFlush(...actions));
  /** Waits until the app has handled a response, also if it then reloads the thread. */
  const settle = async () => {
    for (let turn = 0; turn < 5; turn++) await dispatch();
  };
  const getInput = () => screen.getByPlaceholderText(/./);
  const press = async (name: RegExp) => {
    const button = screen.queryByRole('button', { name, disabled: false });
    if (button) await fireEvent.press(button);
  };
  const atComment = (type: 'reply' | 'chooseReportType') => async (nth: number) => {
    const comment = article.comments[nth] ?? createSampleComment();
    await dispatch(ArticleDetailActions.setArticleDetailAction(key, { type, comment }));
  };
  return {
    pendingRequests,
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
    reply: atComment('reply'),
    async report(nth: number) {
      await atComment('chooseReportType')(nth);
      await act(async () => mockSelectReason(0));
    },
    /** Also calls the handlers of the unlocked input again, as the OS can report another tap and key press late. */
    async send() {
      const { onPressSendButton, onChangeDraft } = barProps;
      const before = pendingRequests.length;
      await press(/^发布|^举报/);
      await settle();
      if (pendingRequests.length === before) return;
      await act(async () => {
        onPressSendButton();
        onChangeDraft({ text: '晚了' });
      });
      await settle();
    },
    async answer(outcome: Outcome) {
      pendingRequests.shift()?.answer(outcome);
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
    async restart() {
      const stored = await AsyncStorage.multiGet(await AsyncStorage.getAllKeys());
      await screen.unmount();
      for (const { answer } of pendingRequests.splice(0)) answer('rejected');
      await app.run();
      await AsyncStorage.multiSet(stored.map(([key, value]) => [key, value ?? '']));
      app = await start();
      await render(page(article));
      await settle();
    },
  };
}

test(
  'random user actions never lose a text, send it twice, show it to another account or lock the input forever',
  async () => {
    const bar = await openBar();
    const { pendingRequests } = bar;
    let accountId = 7;
    /** The texts that the server has not accepted yet, by account and place. */
    const written = new Map<string, { text: string; purpose: string }>();
    const getKey = ({ article, purpose }: Pick<Sent, 'article' | 'purpose'>) =>
      `${accountId} ${purpose.includes('举报') ? purpose : article}`;
    const isSame = (one: Pick<Sent, 'article' | 'purpose'>) => (other: Sent) =>
      getKey(one) === getKey(other);

    const write = async (text: string) => {
      const shown = bar.read();
      if (!shown.isTyping) return;
      await bar.write(text);
      if (text) written.set(getKey(shown), { text, purpose: shown.purpose });
      else written.delete(getKey(shown));
    };
    const send = async () => {
      const { isTyping, text, purpose, article } = bar.read();
      if (!isTyping) return;
      const canSend = text !== '' || purpose.includes('举报');
      const before = pendingRequests.length;
      await bar.send();
      expect(pendingRequests.slice(before)).toMatchObject(
        canSend ? [{ text, purpose, article }] : [],
      );
      if (canSend && text) written.set(getKey({ article, purpose }), { text, purpose });
    };
    const answer = async (outcome: Outcome) => {
      const [request] = pendingRequests;
      if (!request) return;
      await bar.answer(outcome);
      const isReport = request.purpose.includes('举报');
      if (outcome === 'accepted' || (outcome === 'posted without response' && !isReport))
        written.delete(getKey(request));
    };
    const continueDraft = async () => {
      const before = bar.read();
      if (before.isTyping || before.isLocked) return;
      await bar.pressInput();
      const { purpose, isTyping } = bar.read();
      const draft = written.get(getKey(before));
      expect([isTyping, purpose]).toEqual([true, draft?.purpose ?? '']);
    };
    const changeAccount = (end: () => Promise<void>) => async (nth: number) => {
      await end();
      expect(bar.read()).toMatchObject({ text: '', isTyping: false, isLocked: false });
      // The requests of the previous user no longer matter: their responses arrive after the sign-out.
      for (const request of pendingRequests.splice(0)) request.answer('rejected');
      accountId = 7 + nth;
      await bar.signIn(accountId);
    };
    const signOut = async () => {
      await bar.signOut();
      for (const key of written.keys()) if (key.startsWith(`${accountId} `)) written.delete(key);
    };
    let count = 0;
    const writeNext = () => write(`第${++count}句`);
    const userActions: ((nth: number) => Promise<void>)[] = [
      continueDraft,
      bar.reply,
      bar.report,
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
      bar.restart,
    ];
    const check = () => {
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
        await userActions[random(userActions.length)]?.(random(2));
        check();
      }
      while (pendingRequests.length) await answer('rejected');
      for (const _ of articles) {
        await bar.switchPage();
        check();
      }
    }
  },
  60_000 + HISTORIES * 2000,
);
