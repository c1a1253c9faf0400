import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { parseLink } from '@/Links';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import type { PageHandle, PageMessage } from '@/Platform/WebPage/webPage';
import { useStore } from '@/Store/hooks';
import { BaseWebView, type BaseWebViewProps } from '../BaseWebView';
import { UntrustedUrl } from '../UntrustedUrl';
import { useDeferUntilFocused, waitForTransition } from '../useDeferUntilFocused';
import { type AccessPass, isPassForOrigin, parseAppKey } from './accessPass';
import { createMessageLimiter } from './createMessageLimiter';
import { getSenderTrust, grantAccess, type Sender } from './grantAccess';
import { parseRequest, type WebRequest } from './parseRequest';
import { type BridgeHost, type BridgeResponse, EVENT_ENUMS, rejected } from './requests';

type Props = Omit<BaseWebViewProps, 'onMessage' | 'enableBackButton'> & {
  /** Android: whether the back button goes back in the page. The page can change this. */
  showBackButton?: boolean;
  /** Shows the URL above an untrusted page. Set it to false if a header already shows the URL. */
  showUntrustedUrl?: boolean;
};

/** A web page that can send requests to the app. The page's trust level determines which requests are allowed. */
export function BridgeWebView({
  showBackButton,
  showUntrustedUrl = true,
  onNavigationStateChange,
  ...props
}: Props) {
  const store = useStore();
  const { key, setParams } = useScreen<'WebView'>();
  const { navigate, close } = useNavigation();
  const ownRef = useRef<PageHandle>(null);
  const page = props.ref ?? ownRef;
  const [enableBackButton, setEnableBackButton] = useState(showBackButton);
  const [untrustedUrl, setUntrustedUrl] = useState('');
  const passesRef = useRef<readonly AccessPass[]>([]);
  const isFocused = useIsScreenFocused();
  const deferUntilFocused = useDeferUntilFocused();
  /** The last request that may have opened a screen on top of the page. */
  const lastOpenerRef = useRef('');
  /** Screen params that the page has set while another screen covered the page. */
  const deferredParamsRef = useRef<object>(undefined);

  const getPass = (origin: string) =>
    passesRef.current.find((pass) => isPassForOrigin(pass, origin)) ?? null;

  const respond = ({ type, requestId, payload }: WebRequest, sender: Sender) => {
    const { origin } = sender;
    const isGranted = (from: Sender) =>
      grantAccess(type, from, getPass(origin), store.getState().app.appConfig);
    const send = (response: BridgeResponse) =>
      page.current?.post(JSON.stringify({ type, requestId, ...response }), origin);
    const request = EVENT_ENUMS.get(type);
    if (!request || !isGranted(sender)) return send(rejected);
    // Check again: the page may have lost its access while the request was running. Don't require a second gesture.
    const reply = (response: BridgeResponse) =>
      send(isGranted({ ...sender, takeTouch: () => true }) ? response : rejected);

    const host: BridgeHost = {
      store,
      url: props.url ?? '',
      get pass() {
        return getPass(origin);
      },
      initialize(appKey) {
        const { appConfig } = store.getState().app;
        // Ignore the `appKey` of untrusted senders. Otherwise, an iframe could replace the access pass of its page.
        if (getSenderTrust(sender, appConfig) === 'untrusted') return null;
        const pass = parseAppKey(appKey, appConfig.accessControl.webviewEvents, origin);
        const others = passesRef.current.filter((other) => !isPassForOrigin(other, origin));
        passesRef.current = pass ? [...others, pass] : others;
        return pass;
      },
      open: navigate,
      // `close` has a delay, so the app still handles other requests that the page sends at the same time.
      goBack: () => close(key),
      setParams(params) {
        if (isFocused) setParams(params);
        else deferredParamsRef.current = { ...deferredParamsRef.current, ...params };
      },
      setEnableBackButton,
    };

    const name = JSON.stringify([type, payload, origin]);
    const run = async () => {
      const { canRunWhileCovered } = request;
      // `INIT` must run without an `await` before it, because it grants access to the page's next request.
      if (canRunWhileCovered !== true) {
        const isCovered = store.getState().navigation.currentRouteKey !== key;
        if (isCovered && !(await canRunWhileCovered?.(host, payload))) {
          // Some pages send a request twice per tap. The second one would open the same screen again after Back.
          if (name !== lastOpenerRef.current) deferUntilFocused(runDeferred);
          return;
        }
        lastOpenerRef.current = name;
      }
      const outcome = await request.run(host, payload);
      if (!('onFocus' in outcome)) return reply(outcome);
      deferUntilFocused(async () => {
        const response = await outcome.onFocus();
        if (response) reply(response);
      });
    };
    const runDeferred = async () => {
      await waitForTransition();
      const { href } = parseLink((await page.current?.shownUrl()) ?? '');
      // Reject requests that require a user gesture, because the gesture may be long ago.
      const isStillGranted =
        href.startsWith(`${origin}/`) && isGranted({ ...sender, takeTouch: () => false });
      if (isStillGranted) await run();
      else send(rejected);
    };
    void run();
  };

  const [isWithinLimit] = useState(() =>
    createMessageLimiter(
      (sender) => getSenderTrust(sender, store.getState().app.appConfig) === 'untrusted',
    ),
  );
  const onMessage = useEffectEvent((message: PageMessage) => {
    if (!isWithinLimit(message)) return;
    const { data, ...sender } = message;
    const request = parseRequest(data);
    if (request) respond(request, sender);
  });

  useEffect(() => {
    if (!isFocused) return;
    lastOpenerRef.current = '';
    const params = deferredParamsRef.current;
    deferredParamsRef.current = undefined;
    if (params) void waitForTransition().then(() => setParams(params));
  }, [isFocused, setParams]);

  return (
    <>
      {showUntrustedUrl && untrustedUrl !== '' && <UntrustedUrl url={untrustedUrl} />}
      <BaseWebView
        {...props}
        ref={page}
        enableBackButton={enableBackButton}
        onMessage={(message) => onMessage(message)}
        onNavigationStateChange={(state) => {
          setUntrustedUrl(state.untrustedUrl);
          onNavigationStateChange?.(state);
        }}
      />
    </>
  );
}
