import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useIsScreenSeen } from '@/Navigation/useIsScreenSeen';
import { MOVE_DELAY, useNavigation, useScreen } from '@/Navigation/useNavigation';
import type { PageHandle, PageMessage } from '@/Platform/webPage';
import { useStore } from '@/Store/hooks';
import { BaseWebView, type BaseWebViewProps } from '../BaseWebView';
import { ForeignAddress } from '../ForeignAddress';
import { type AccessPass, covers, parseAppKey } from './accessPass';
import { type Asker, askerOf, grantAccess } from './gate';
import { limitStrangers } from './limitStrangers';
import { readRequest, type WebRequest } from './readRequest';
import { type Answer, type BridgeHost, ERROR_ENUMS, EVENT_ENUMS } from './requests';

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
  const { navigate } = useNavigation();
  const ownRef = useRef<PageHandle>(null);
  const page = props.ref ?? ownRef;
  const [enableBackButton, setEnableBackButton] = useState(showBackButton);
  const [foreignAddress, setForeignAddress] = useState('');
  const passes = useRef<readonly AccessPass[]>([]);
  const isSeen = useIsScreenSeen();
  /** Waits for the reader to come back: one request, and what the page changes of its screen meanwhile. */
  const waiting = useRef<{ held?: () => void; params?: object }>({});

  const passOf = (origin: string) => passes.current.find((one) => covers(one, origin)) ?? null;

  const answer = async ({ type, requestId, payload }: WebRequest, asker: Asker) => {
    const { origin } = asker;
    const isGranted = (by: Asker) =>
      grantAccess(type, by, passOf(origin), store.getState().app.appConfig);
    const say = (heard: Answer) =>
      page.current?.post(JSON.stringify({ type, requestId, ...heard }), origin);
    const refused: Answer = { error: ERROR_ENUMS.UNHANDLED_EVENT };
    const request = EVENT_ENUMS.get(type);
    if (!request || !isGranted(asker)) return say(refused);
    // Until a late answer is there, the page may have lost what it was allowed, but not the touch for it.
    const reply = (given: Answer) =>
      say(isGranted({ ...asker, takeTouch: () => true }) ? given : refused);

    const host: BridgeHost = {
      store,
      url: props.url ?? '',
      pass: passOf(origin),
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
      goBack: () =>
        void setTimeout(() => store.dispatch(NavigationActions.closeWhenSeen(key)), MOVE_DELAY),
      setParams(params) {
        if (isSeen) setParams(params);
        else waiting.current.params = { ...waiting.current.params, ...params };
      },
      setEnableBackButton,
    };
    const given = await request.run(host, payload);
    if (!('onReturn' in given)) return reply(given);
    waiting.current.held = async () => {
      const late = await given.onReturn();
      if (late) reply(late);
    };
  };

  const [mayHear] = useState(() =>
    limitStrangers((asker) => askerOf(asker, store.getState().app.appConfig) === 'stranger'),
  );
  const onMessage = useEffectEvent((message: PageMessage) => {
    if (!mayHear(message)) return;
    const { data, ...asker } = message;
    const request = readRequest(data);
    if (request) void answer(request, asker);
  });

  useEffect(() => {
    if (!isSeen) return;
    const { held, params } = waiting.current;
    waiting.current = {};
    held?.();
    // Once the screen above has gone.
    if (params) setTimeout(() => setParams(params), 500);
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
