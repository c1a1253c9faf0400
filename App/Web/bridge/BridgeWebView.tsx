import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { parseLink } from '@/Links';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import type { PageHandle, PageMessage } from '@/Platform/WebPage/webPage';
import { useStore } from '@/Store/hooks';
import { BaseWebView, type BaseWebViewProps } from '../BaseWebView';
import { ForeignAddress } from '../ForeignAddress';
import { type AccessPass, covers, parseAppKey } from './accessPass';
import { type Asker, askerOf, grantAccess } from './gate';
import { limitStrangers } from './limitStrangers';
import { readRequest, type WebRequest } from './readRequest';
import { type Answer, type BridgeHost, EVENT_ENUMS, refused } from './requests';
import { SLIDING_AWAY, useErrands } from './useErrands';

type Props = Omit<BaseWebViewProps, 'onMessage' | 'enableBackButton'> & {
  /** Android's "back" walks through the page's history, until the page wants it otherwise. */
  showBackButton?: boolean;
  /** Above a stranger's page, where no header tells it. */
  showAddress?: boolean;
};

/** A web page that may ask things of the app; what it gets depends on whose page it is. */
export function BridgeWebView({
  showBackButton,
  showAddress = true,
  onNavigationStateChange,
  ...props
}: Props) {
  const store = useStore();
  const { key, setParams } = useScreen<'WebView'>();
  const { navigate, close } = useNavigation();
  const ownRef = useRef<PageHandle>(null);
  const page = props.ref ?? ownRef;
  const [enableBackButton, setEnableBackButton] = useState(showBackButton);
  const [foreignAddress, setForeignAddress] = useState('');
  const passes = useRef<readonly AccessPass[]>([]);
  const isSeen = useIsScreenFocused();
  const run = useErrands();
  /** What the page changes of its screen while another one lies over it. */
  const changes = useRef<object>(undefined);

  const passOf = (origin: string) => passes.current.find((one) => covers(one, origin)) ?? null;

  const answer = ({ type, requestId, payload }: WebRequest, asker: Asker) => {
    const { origin } = asker;
    const isGranted = (by: Asker) =>
      grantAccess(type, by, passOf(origin), store.getState().app.appConfig);
    const say = (heard: Answer) =>
      page.current?.post(JSON.stringify({ type, requestId, ...heard }), origin);
    const request = EVENT_ENUMS.get(type);
    if (!request || !isGranted(asker)) return say(refused);
    // Until a late answer is there, the page may have lost what it was allowed, but not the touch for it.
    const reply = (given: Answer) =>
      say(isGranted({ ...asker, takeTouch: () => true }) ? given : refused);
    // A touch is none for what comes later.
    const isStillGranted = async () => {
      const { href } = parseLink((await page.current?.shownUrl()) ?? '');
      return href.startsWith(`${origin}/`) && isGranted({ ...asker, takeTouch: () => false });
    };

    const host: BridgeHost = {
      store,
      url: props.url ?? '',
      get pass() {
        return passOf(origin);
      },
      initialize(appKey) {
        const { appConfig } = store.getState().app;
        // A stranger's pass opens nothing, and his frame inside a page can't take away what the page has.
        if (askerOf(asker, appConfig) === 'stranger') return null;
        const pass = parseAppKey(appKey, appConfig.accessControl.webviewEvents, origin);
        const others = passes.current.filter((one) => !covers(one, origin));
        passes.current = pass ? [...others, pass] : others;
        return pass;
      },
      open: navigate,
      // What the page asks for in the same breath is still heard.
      goBack: () => close(key),
      setParams(params) {
        if (isSeen) setParams(params);
        else changes.current = { ...changes.current, ...params };
      },
      setEnableBackButton,
    };
    const errand = {
      name: JSON.stringify([type, payload, origin]),
      isQuiet: () => request.isQuiet?.(host, payload) ?? false,
      isStillGranted,
      run: () => request.run(host, payload),
    };
    void run(errand, reply);
  };

  const [mayHear] = useState(() =>
    limitStrangers((asker) => askerOf(asker, store.getState().app.appConfig) === 'stranger'),
  );
  const onMessage = useEffectEvent((message: PageMessage) => {
    if (!mayHear(message)) return;
    const { data, ...asker } = message;
    const request = readRequest(data);
    if (request) answer(request, asker);
  });

  useEffect(() => {
    if (!isSeen) return;
    const params = changes.current;
    changes.current = undefined;
    if (params) setTimeout(() => setParams(params), SLIDING_AWAY);
  }, [isSeen, setParams]);

  return (
    <>
      {showAddress && foreignAddress !== '' && <ForeignAddress address={foreignAddress} />}
      <BaseWebView
        {...props}
        ref={page}
        enableBackButton={enableBackButton}
        onMessage={(message) => onMessage(message)}
        onNavigationStateChange={(state) => {
          setForeignAddress(state.foreignAddress);
          onNavigationStateChange?.(state);
        }}
      />
    </>
  );
}
