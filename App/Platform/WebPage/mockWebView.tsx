/*
 * Simulates a WebView together with the pages, network and history behind it, so that tests need
 * no phone. `MockWebView` creates the Android or iOS view for the current `WebViewSimulation`,
 * which must be set before rendering. A navigation goes through `open`, `send` and the simulated
 * network to `respond` or `fail`; a page that loads is committed to the history and then run in
 * stages. Emitted events and commands from the app wait in one queue, network answers and painting
 * in another, until `settle` runs them. Rules that the app breaks are collected in `faults`.
 */
import {
  act,
  type ComponentProps,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
} from 'react';
import type { WebView } from 'react-native-webview';

/*
 * Mocks the WebView of each platform, with pages and a network. Events have the same order as on real phones.
 */

type Props = ComponentProps<typeof WebView>;
type EventName = Extract<keyof Props, `on${string}`>;
type NavigationType = 'click' | 'formsubmit' | 'backforward' | 'reload' | 'formresubmit' | 'other';

/** A navigation that a page's script starts without the user: when, how and to which path. */
type Action = ['started' | 'painted' | 'later', 'open' | 'post' | 'push', string];
type PageOnServer = {
  status?: number;
  redirect?: string;
  isDownload?: boolean;
  action?: Action;
  /** Half of the requests fail, at random. */
  isFlaky?: boolean;
  /** The response takes 10 seconds. */
  isSlow?: boolean;
  /** The page stays blank, for example because the connection breaks after the first bytes. */
  isBlank?: boolean;
};

const ORIGIN = 'https://a.example';
/**
 * Paths that aren't listed, such as "/pushes/2", load like "/1", because `findPage` falls back to
 * an empty description.
 */
export const pages: Record<string, PageOnServer> = {
  '/1': {},
  '/2': {},
  '/missing': { status: 404 },
  '/pushes': { action: ['painted', 'push', '/pushes/2'] },
  '/pushesAtOnce': { action: ['started', 'push', '/pushesAtOnce/2'] },
  '/pushesLate': { action: ['later', 'push', '/pushesLate/2'] },
  '/redirects': { action: ['started', 'open', '/1'] },
  '/flaky': { isFlaky: true },
  '/slow': { isSlow: true },
  '/redirectsToSlow': { isBlank: true, action: ['started', 'open', '/slow'] },
  '/interrupted': { isBlank: true },
  '/redirectsToFlaky': { action: ['started', 'open', '/flaky'] },
  '/redirectsLate': { action: ['painted', 'open', '/1'] },
  '/posts': { action: ['started', 'post', '/paid'] },
  '/toOtherApp': { redirect: 'shop://item' },
  '/flakyToOtherApp': { isFlaky: true, redirect: 'shop://item' },
  '/redirectsToOtherApp': { action: ['painted', 'open', '/flakyToOtherApp'] },
  '/download': { isDownload: true },
  // Redirects to "/flaky" after 5 seconds. Shops redirect like this after a payment.
  '/paid': { action: ['later', 'open', '/flaky'] },
};

/**
 * A loaded page and the globals that its scripts see. Several history entries can share one
 * document after `push`, so `url` changes while the document stays the same.
 */
class Document {
  stage: 'started' | 'painted' | 'complete' = 'started';
  isTouched = false;
  isFromCache = false;
  private window: Record<string, unknown>;
  private onParsed: (() => void)[] = [];
  private onPaint: (() => void)[] = [];
  constructor(
    private view: NativeWebView,
    public url: string,
    public form?: string,
    public status = 200,
    public isSystemError = false,
  ) {
    const postMessage = (data: string) =>
      view.emit('onMessage', { data, url: view.messageUrl(this) });
    // Kept for the life of the document, so that whatever one script stores on `window` is still
    // there for the next script.
    this.window = { ReactNativeWebView: { postMessage } };
  }
  run(script = '') {
    const { onPaint, onParsed, view, url } = this;
    const isPainted = () => this.stage !== 'started';
    // Built again for each script. `readyState` is therefore fixed when the script starts, whereas
    // `getEntriesByName` checks the stage at each call.
    const globals = {
      window: this.window,
      document: { readyState: isPainted() ? 'complete' : 'loading' },
      location: {
        origin: ORIGIN,
        protocol: this.isSystemError ? 'chrome-error:' : 'https:',
      },
      // A script's timers do nothing once another document has replaced this one or the view is
      // unmounted.
      setTimeout: (run: () => void, delay: number) =>
        setTimeout(() => view.document === this && !view.isUnmounted && run(), delay),
      performance: { getEntriesByName: () => (isPainted() ? [url] : []) },
      addEventListener: (event: string, run: () => void) =>
        event === 'DOMContentLoaded' && onParsed.push(run),
      MutationObserver: class {
        observe() {}
      },
      PerformanceObserver: class {
        /**
         * Registers the callback on construction; `paint` calls it, whatever the script passes to
         * `observe`.
         */
        constructor(run: () => void) {
          onPaint.push(run);
        }
        observe() {}
      },
    };
    // The globals become parameters of the function, so they shadow the test environment's own
    // `window`, `document` and timers.
    new Function(...Object.keys(globals), script)(...Object.values(globals));
  }
  paint() {
    // These listeners run while the stage is still "started", so they find no paint entry yet. The
    // observers below run after the change and do find one. `splice` empties the list, so each
    // listener runs once.
    for (const run of this.onParsed.splice(0)) run();
    this.stage = 'painted';
    for (const run of this.onPaint) run();
  }
}

type Entry = { url: string; form?: string; document: Document };
/**
 * `to` is the place in the history: "new" adds an entry, "replace" overwrites the current one, and
 * a number is the index of an existing entry.
 */
type Load = { url: string; type: NavigationType; to: 'new' | 'replace' | number; form?: string };

/** The simulated network and WebView of the current test, with their pending tasks. */
export class WebViewSimulation {
  /**
   * Requests read this when they end, not when they start. "hangs" keeps them waiting until the
   * network changes or they time out, and then they fail unless the network is "on".
   */
  network: 'on' | 'off' | 'hangs' = 'on';
  view?: NativeWebView;
  /** If false, flaky and blank pages always load. */
  hasFlakyPages = true;
  faults = new Set<string>();
  private isUserActing = true;
  private mayLeavePage = true;
  private forms = 0;
  private postedForms = new Set<string>();
  /**
   * The `end` functions of requests that have no answer yet.
   */
  private waiting = new Set<() => void>();
  /** Pending tasks. `app`: calls between the app and the WebView. `web`: loading and painting of pages. */
  private tasks = { app: [] as (() => void)[], web: [] as (() => void)[] };
  constructor(
    public os: 'android' | 'ios',
    public random: () => number,
    /** Whether "back" and "forward" load pages from the cache. In the Android mock, only responses to forms do. */
    public hasCache: boolean,
  ) {}
  add(queue: 'app' | 'web', task: () => void) {
    this.tasks[queue].push(task);
  }
  /** Runs all pending tasks in a random order, without advancing the timers. */
  settle() {
    // Each queue keeps its own order; only the interleaving is random, with a 70% chance for `app`
    // if both have tasks. Tasks may add further tasks, so the loop gives up if any remain after
    // 500.
    const { app, web } = this.tasks;
    for (let left = 500; app.length + web.length > 0; left--) {
      if (left === 0) throw new Error('the web view never settles');
      const isAppNext = web.length === 0 || (app.length > 0 && this.random() < 0.7);
      (isAppNext ? app : web).shift()?.();
    }
  }
  setNetwork(network: WebViewSimulation['network']) {
    this.network = network;
    // The new state must be set before this, as `end` reads it: hanging requests succeed after a
    // change to "on" and fail after a change to "off". Slow requests end early here, too.
    if (network !== 'hangs') for (const end of [...this.waiting]) end();
  }
  /**
   * The name identifies one submission. Sending the same name again means that the same form is
   * posted twice.
   */
  newForm = () => `form ${++this.forms}`;
  /** Call this before each step of the test. */
  startStep(isUserActing: boolean) {
    this.isUserActing = isUserActing;
    // A step without the user doesn't renew the permission, so an automatic retry can't start the
    // same download again unnoticed.
    if (isUserActing) this.allowLeavingPage();
  }
  /** Each action of the user, and each page that loads, may start one download or open one other app. */
  allowLeavingPage() {
    this.mayLeavePage = true;
  }
  /** Call this when a download starts or another app opens. */
  leavePage() {
    if (!this.mayLeavePage) this.faults.add('a download is repeated, or an app is opened twice');
    this.mayLeavePage = false;
  }
  /** Call this when the app cancels a request. */
  cancelLoad() {
    if (!this.isUserActing) this.faults.add('the app cancels a request that is still loading');
  }
  request(form: string | undefined, isSlow: boolean, done: (hasFailed: boolean) => void) {
    // A form counts as posted as soon as it is sent, even if the answer fails later. Without a
    // network it can't reach the server, so it doesn't count.
    if (form && this.network !== 'off') {
      if (this.postedForms.has(form)) this.faults.add('a form is posted twice');
      this.postedForms.add(form);
    }
    const end = () => {
      // The timeout, the slow response and `setNetwork` can all call this. Only the first call
      // finds the entry in `waiting`, so `done` is queued once.
      if (!this.waiting.delete(end)) return;
      clearTimeout(timeout);
      const hasFailed = this.network !== 'on';
      this.add('web', () => done(hasFailed));
    };
    const timeout = setTimeout(end, 60_000);
    this.waiting.add(end);
    if (isSlow) setTimeout(end, 10_000);
    else if (this.network !== 'hangs') end();
  }
}

/**
 * Holds the history and the request flow that both platforms share. The subclasses decide which
 * events they emit, in which order, and when they ask the app for permission.
 */
abstract class NativeWebView {
  document?: Document;
  entries: Entry[] = [];
  /**
   * The index of the current entry, or -1 until the first page is committed.
   */
  at = -1;
  /**
   * The request in progress. Its identity matters: `send` ignores an answer if this field no
   * longer holds the same object.
   */
  load?: Load;
  isUnmounted = false;
  /** True if a request has failed since the current page has loaded, or would have posted a form again. */
  hasFailed = false;
  /** True if the last request starts a download, opens another app or goes beyond the end of the history. */
  loadsNothing = false;
  constructor(
    protected world: WebViewSimulation,
    protected props: { current: Props },
  ) {}

  abstract messageUrl(document: Document): string;
  abstract open(url: string, type: NavigationType, to: Load['to'], form?: string): void;
  abstract emitUrlChange(url: string, type: NavigationType): void;
  protected abstract respond(load: Load): void;
  protected abstract fail(load: Load): void;
  protected abstract complete(document: Document): void;

  /**
   * Also true before the first page exists, and for pages that are painted but not complete.
   */
  get isBusy() {
    return Boolean(this.load) || this.document?.stage !== 'complete';
  }
  protected state() {
    return {
      url: this.document?.url ?? '',
      title: this.document ? `Title of ${this.document.url}` : '',
      loading: this.isBusy,
      canGoBack: this.at > 0,
      canGoForward: this.at < this.entries.length - 1,
    };
  }
  emit(name: EventName, fields: object = {}) {
    // The state is captured now but delivered later, so the app can receive an event that
    // describes a page the view has already left. `fields` override the state.
    const nativeEvent = { ...this.state(), ...fields };
    this.world.add('app', () => this.call(name, { nativeEvent }));
  }
  protected call(name: EventName, event: object) {
    if (this.isUnmounted) return;
    let isPrevented = false;
    const preventDefault = () => {
      isPrevented = true;
    };
    // Looked up on delivery, so an event that was queued before a render reaches the handler of
    // the latest render.
    const handler = this.props.current[name] as ((event: object) => void) | undefined;
    act(() => handler?.({ ...event, preventDefault }));
    // The library shows its own error view unless the handler calls `preventDefault`, so a missing
    // handler is a fault as well.
    if (name === 'onError' && !isPrevented) this.world.faults.add("the library's error view");
  }
  protected mayLoad(url: string, navigationType: NavigationType) {
    if (!url.startsWith('http')) this.world.leavePage();
    const event = {
      ...this.state(),
      url,
      navigationType,
      isTopFrame: true,
      mainDocumentURL: url,
      lockIdentifier: 1,
    };
    let isAllowed = false;
    // Asks the app immediately instead of through the queue, because the caller needs the answer
    // to continue. Only an explicit `false` blocks the request.
    act(() => {
      isAllowed = this.props.current.onShouldStartLoadWithRequest?.(event) !== false;
    });
    this.loadsNothing = !isAllowed;
    return isAllowed && !this.isUnmounted;
  }
  injectJavaScript(script: string) {
    this.document?.run(script);
  }
  goBack() {
    if (this.load) this.world.cancelLoad();
    this.go(-1);
  }
  goForward() {
    this.go(1);
  }
  go(steps: number) {
    // Android counts from the entry that is loading.
    const pending = this.world.os === 'android' ? this.load?.to : undefined;
    // Example: at entry 2, with entry 1 still loading, "back" leads to entry 0 on Android but to
    // entry 1 on iOS.
    const to = (typeof pending === 'number' ? pending : this.at) + steps;
    const entry = this.entries[to];
    this.loadsNothing = !entry;
    if (!entry) return;
    // Entries that `push` has created share the document, so moving between them only changes the
    // URL and loads nothing.
    if (entry.document !== this.document) {
      return this.open(entry.url, 'backforward', to, entry.form);
    }
    this.at = to;
    this.document.url = entry.url;
    this.emitUrlChange(entry.url, 'backforward');
  }
  protected send(load: Load, form = load.form) {
    this.load = load;
    this.loadsNothing = false;
    const { isFlaky, isSlow = false } = this.findPage(load);
    this.world.request(form, isSlow, (hasFailed) => {
      // Drops the answer if another navigation has replaced this request in the meantime.
      if (this.load !== load || this.isUnmounted) return;
      const isFailing = isFlaky && this.world.hasFlakyPages && this.world.random() < 0.5;
      if (hasFailed || isFailing) {
        this.hasFailed = true;
        this.fail(load);
      } else this.respond(load);
    });
  }
  /**
   * Only the path selects the page; host, query and anchor are ignored.
   */
  protected findPage = ({ url }: Pick<Load, 'url'>): PageOnServer =>
    pages[new URL(url).pathname] ?? {};
  /** Replaces the current page with the loaded one and updates the history. */
  protected commit({ url, form, to }: Load, document: Document) {
    const entry = { url, form, document };
    // Opening the current URL again replaces its entry, whereas a submitted form gets a new entry
    // even at the same URL.
    const isNew = to === 'new' && (form !== undefined || url !== this.document?.url);
    // Setting `length` below removes the forward entries. With four entries and `at` at 1, `at`
    // becomes 2, entries 2 and 3 are cut, and the new page becomes entry 2.
    if (typeof to === 'number') this.at = to;
    else if (isNew || this.at < 0) this.entries.length = ++this.at;
    this.entries[this.at] = entry;
    // An error page gives no new permission, so a failed load can't justify a second download.
    if (!document.isSystemError) this.world.allowLeavingPage();
    this.document = document;
    this.load = undefined;
    this.hasFailed = false;
  }
  /** A download doesn't replace the page. */
  protected endWithDownload() {
    this.load = undefined;
    this.loadsNothing = true;
    this.world.leavePage();
    this.emit('onLoadProgress', { progress: 1 });
  }
  /**
   * Takes a new document from "started" through "painted" to "complete" and runs its scripted
   * navigation at the matching moment.
   */
  protected runPage(document: Document) {
    const { action, isBlank } = this.findPage(document);
    const [when, what, path] = action ?? [];
    const act = (now: string) => {
      if (when !== now || this.document !== document || this.isUnmounted) return;
      const url = ORIGIN + path;
      if (what === 'push') return this.push(url);
      // A redirect before the page is complete replaces its entry. "/paid" normally completes
      // after 3 seconds and redirects after 5, so that redirect adds an entry.
      const to = document.stage === 'complete' ? 'new' : 'replace';
      if (what === 'post') this.submit(url, to);
      else this.open(url, 'other', to);
    };
    // Queues a stage of this page and skips it if the page has been replaced by then.
    const next = (run: () => void) =>
      this.world.add('web', () => {
        if (this.document === document && !this.isUnmounted) run();
      });
    next(() => {
      act('started');
      // A blank page reports full progress but is never painted or completed, so the view stays
      // busy.
      if (isBlank && this.world.hasFlakyPages) return this.emit('onLoadProgress', { progress: 1 });
      const paint = () => {
        // Sometimes paint later, as the next page can fail before this page is painted.
        if (this.world.random() < 0.5) return next(paint);
        document.paint();
        act('painted');
        // Simulate images that take 3 seconds to load. The page is complete after that.
        setTimeout(() => next(() => !this.load && this.complete(document)), 3000);
        setTimeout(() => next(() => act('later')), 5000);
      };
      next(paint);
    });
  }
  /** Simulates `history.pushState`, or a link to an anchor in the same page. */
  push(url: string) {
    const { document } = this;
    // iOS asks the app about anchors, too.
    const isAsked = this.world.os === 'ios' && url.includes('#');
    if (!document || (isAsked && !this.mayLoad(url, 'click'))) return;
    document.url = url;
    // Cuts the forward entries, so that the entry added next lands exactly at `at`.
    this.entries.length = ++this.at;
    this.entries.push({ url, form: document.form, document });
    this.emitUrlChange(url, 'other');
  }
  submit(url: string, to: Load['to'] = 'new') {
    this.open(url, 'formsubmit', to, this.world.newForm());
  }
  touch() {
    if (this.document) this.document.isTouched = true;
    this.props.current.onTouchStart?.({} as never);
    this.props.current.onTouchEnd?.({} as never);
  }
  kill() {
    this.call(this.world.os === 'ios' ? 'onContentProcessDidTerminate' : 'onRenderProcessGone', {});
  }
}

/**
 * Asks the app about each request, keeps the current page when a request fails, and can restore
 * complete pages from the cache.
 */
class IosWebView extends NativeWebView {
  messageUrl = (document: Document) => document.url;
  protected override state() {
    // While a request is pending, iOS already reports the URL of the new page.
    return { ...super.state(), url: this.load?.url ?? this.document?.url ?? '' };
  }
  open(url: string, type: NavigationType, to: Load['to'], form?: string) {
    const load = { url, type, to, form };
    // The question to the app waits in the queue, so other events can reach the app first.
    // Android's `open` runs at once.
    this.world.add('app', () => {
      if (this.isUnmounted) return;
      if (!this.mayLoad(url, type)) {
        if (type === 'formresubmit') this.hasFailed = true;
        return;
      }
      // Routers call `replaceState` when the user taps a link.
      if (type === 'click') this.emit('onLoad');
      this.emit('onLoadStart', { url, navigationType: type });
      // If the current page is still loading when another request starts, iOS reports a progress of 1 for that page.
      if (this.isBusy && this.document) this.emit('onLoadProgress', { progress: 1 });
      const cached = typeof to === 'number' ? this.entries[to]?.document : undefined;
      // Forgets the previous request, so that its answer is ignored even if this navigation
      // restores a cached page.
      this.load = undefined;
      // Going back to a submitted form asks the app a second time, now as "formresubmit". That
      // type no longer matches here, so the second pass restores or sends the page.
      if (type === 'backforward' && form) this.open(url, 'formresubmit', to, form);
      else if (cached?.stage === 'complete' && this.world.hasCache) this.restore(load, cached);
      else this.send(load);
    });
  }
  /**
   * Reuses the old document with its `window`. Scripts aren't injected again and the page's action
   * doesn't run again.
   */
  private restore(load: Load, document: Document) {
    this.commit(load, document);
    document.isFromCache = true;
    this.emit('onLoadProgress', { progress: 1 });
    this.emit('onLoad');
  }
  emitUrlChange(url: string, navigationType: NavigationType) {
    this.emit('onLoad', { navigationType });
    // For links to an anchor in the same page, iOS emits `onLoadStart` in addition to `onLoad`, although no page loads.
    if (url.includes('#'))
      this.emit('onLoadStart', { url, navigationType: 'click', loading: true });
  }
  protected respond(load: Load) {
    const { redirect, isDownload, status = 200 } = this.findPage(load);
    if (redirect) {
      this.load = undefined;
      // The redirect goes through `open`, so the app is asked about the target as well. The form
      // isn't passed on.
      return this.open(redirect, load.type, load.to);
    }
    if (isDownload) return this.endWithDownload();
    if (status >= 400) this.emit('onHttpError', { url: load.url });
    const document = new Document(this, load.url, load.form, status);
    this.commit(load, document);
    // Runs before any stage of the page, so the script sees a `readyState` of "loading".
    document.run(this.props.current.injectedJavaScriptBeforeContentLoaded);
    this.runPage(document);
  }
  protected fail() {
    // The history and document stay as they are; only the request ends.
    this.load = undefined;
    this.emit('onError');
    this.emit('onLoadProgress', { progress: 1 });
  }
  protected complete(document: Document) {
    document.stage = 'complete';
    this.emit('onLoadProgress', { progress: 1 });
    this.emit('onLoad');
  }
}

/**
 * Replaces the page with an error document when a request fails, and injects its script only once
 * the page is complete.
 */
class AndroidWebView extends NativeWebView {
  messageUrl = () => ORIGIN;
  open(url: string, type: NavigationType, to: Load['to'], form?: string) {
    // The app isn't asked about the first page, submitted forms, reloads or moves through the
    // history.
    const isAsked = this.document && (type === 'click' || type === 'other');
    if (isAsked && !this.mayLoad(url, 'other')) return;
    this.load = { url, type, to, form };
    this.emit('onLoadProgress', { progress: 0.1 });
    // Android never posts a form again on "back": the page comes from the cache or fails with a
    // cache error.
    if (type !== 'backforward' || !form) this.send(this.load);
    else if (this.world.hasCache) this.respond(this.load);
    else this.fail(this.load, 'net::ERR_CACHE_MISS');
  }
  emitUrlChange(url: string) {
    this.emit('onLoadStart', { url });
  }
  protected respond(load: Load) {
    const { redirect, isDownload, status = 200 } = this.findPage(load);
    if (redirect) {
      this.load = undefined;
      // The app has just been asked, and the type "reload" keeps `open` from asking again.
      if (this.mayLoad(redirect, 'other')) return this.open(redirect, 'reload', load.to);
      this.emit('onLoad', { url: redirect });
      return this.emit('onLoadProgress', { progress: 1 });
    }
    if (isDownload) return this.endWithDownload();
    if (status >= 400) this.emit('onHttpError', { url: load.url });
    const document = new Document(this, load.url, load.form, status);
    this.commit(load, document);
    // Unlike on iOS, this event follows the response, when the new document is already in place.
    this.emit('onLoadStart', { url: load.url });
    this.runPage(document);
  }
  protected fail(load: Load, description = 'net::ERR_INTERNET_DISCONNECTED') {
    // Both events are queued before the commit, so their title and history state still belong to
    // the previous page.
    this.emit('onLoad', { url: load.url });
    this.emit('onError', { url: load.url, description });
    const document = new Document(this, load.url, load.form, 0, true);
    // An error document is complete from the start, and `runPage` is never called for it.
    document.stage = 'complete';
    this.commit(load, document);
    this.emit('onLoadStart', { url: load.url, loading: false });
    this.emit('onLoadProgress', { progress: 1 });
  }
  protected complete(document: Document) {
    document.stage = 'complete';
    this.emit('onLoadProgress', { progress: 1 });
    // The script runs at once, so messages it posts directly are queued between the full progress
    // and `onLoad`.
    document.run(this.props.current.injectedJavaScript);
    this.emit('onLoad');
  }
}

let world: WebViewSimulation;
export const setWebViewSimulation = (next: WebViewSimulation) => {
  world = next;
};

export function MockWebView(props: Props & { ref?: React.Ref<object> }) {
  const latest = useRef(props);
  const view = useRef<NativeWebView>(undefined);
  // Without a dependency list this runs after each render, which keeps the handlers that the view
  // calls up to date.
  useLayoutEffect(() => {
    latest.current = props;
  });
  // Commands reach the view through the `app` queue, and are dropped if the view doesn't exist or
  // is unmounted by then.
  const command = (run: (view: NativeWebView) => void) => () =>
    world.add('app', () => view.current && !view.current.isUnmounted && run(view.current));
  useImperativeHandle(props.ref, () => ({
    goBack: command((native) => native.goBack()),
    goForward: command((native) => native.goForward()),
    // `command` returns a function, so it is called here to queue the script.
    injectJavaScript: (script: string) => command((native) => native.injectJavaScript(script))(),
  }));
  // Creates the view once per mount, so a later change of `source` doesn't load anything.
  useEffect(() => {
    const native = new (world.os === 'ios' ? IosWebView : AndroidWebView)(world, latest);
    const { source } = latest.current;
    world.view = native;
    view.current = native;
    if (source && 'uri' in source) native.open(source.uri, 'other', 'new');
    return () => {
      // Tasks may still be queued at this point; they check this flag before they act.
      native.isUnmounted = true;
    };
  }, []);
  return null;
}
