import { useEffect, useEffectEvent, useRef } from 'react';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useScreen } from '@/Navigation/useNavigation';
import { millisecondsSince } from '@/Platform/millisecondsSince';
import { useStore } from '@/Store/hooks';
import { type BridgeResponse, type DeferredResponse, type Outcome, rejected } from './requests';

type DeferrableRequest = {
  /** Identifies equal requests. Deferred requests with the same name run once and share the response. */
  name: string;
  /** If false, the app defers the web page's request while another screen covers the page. */
  canRunWhileCovered(): boolean | Promise<boolean>;
  /** Called before a deferred request runs, as the WebView may show another page by then. */
  isStillGranted(): Promise<boolean>;
  run(): Result;
};
type Result = Outcome | Promise<Outcome>;
type Reply = (response: BridgeResponse) => void;

/** Maximum number of deferred requests. Above this limit, the oldest requests are dropped. */
const MAX_DEFERRED = 20;

/** Duration of the closing transition of a screen, in milliseconds. */
export const TRANSITION_DURATION = 600;

/** In milliseconds. If a screen opens within this time after a request, the request has probably opened it. */
const MAX_OPENING_TIME = 5000;

/** Returns a function that runs a web page's requests, but defers navigation while another screen covers the page. */
export function useWebPageRequestHandler() {
  const { getState } = useStore();
  const { key } = useScreen();
  const isFocused = useIsScreenFocused();
  const deferredRef = useRef<ReadonlyMap<string, DeferredResponse & { replies: readonly Reply[] }>>(
    new Map(),
  );
  /** The last request that may have opened another screen on top of the page. */
  const openerRef = useRef<{ name: string; startedAt: number; result: Result }>(undefined);

  const runOrDefer = (request: DeferrableRequest, canRunWhileCovered: boolean): Result => {
    const { name } = request;
    if (!canRunWhileCovered && getState().navigation.currentRouteKey !== key) {
      // Some pages send a request twice per tap. Don't defer the second request: it would open the same screen again.
      const opener = openerRef.current;
      return opener?.name === name ? opener.result : { onFocus: () => resume(request) };
    }
    const startedAt = Date.now();
    const result = request.run();
    if (!canRunWhileCovered) openerRef.current = { name, startedAt, result };
    return result;
  };
  /** Runs synchronously if possible: `INIT` must grant access before the next request (`GET_JWT`) is checked. */
  const handleRequest = (request: DeferrableRequest): Result => {
    const canRun = request.canRunWhileCovered();
    return typeof canRun === 'boolean'
      ? runOrDefer(request, canRun)
      : canRun.then((can) => runOrDefer(request, can));
  };

  /** Runs deferred requests one after another, because each of them may open another screen. */
  const queueRef = useRef(Promise.resolve());
  const resume = async (request: DeferrableRequest) => {
    queueRef.current = queueRef.current.then(
      () => new Promise((resolve) => setTimeout(resolve, TRANSITION_DURATION)),
    );
    await queueRef.current;
    return (await request.isStillGranted()) ? handleRequest(request) : rejected;
  };

  const settle = (name: string, outcome: Outcome | undefined, replies: readonly Reply[]) => {
    if (!outcome) return;
    if (!('onFocus' in outcome)) {
      for (const reply of replies) reply(outcome);
      return;
    }
    const others = [...deferredRef.current].filter(([other]) => other !== name);
    const allReplies = [...(deferredRef.current.get(name)?.replies ?? []), ...replies];
    const deferred = { ...outcome, replies: allReplies.slice(-MAX_DEFERRED) };
    deferredRef.current = new Map([...others.slice(1 - MAX_DEFERRED), [name, deferred]]);
  };

  const resumeAll = useEffectEvent(() => {
    const deferred = deferredRef.current;
    deferredRef.current = new Map();
    openerRef.current = undefined;
    for (const [name, { onFocus, replies }] of deferred) {
      void (async () => settle(name, await onFocus(), replies))();
    }
  });
  useEffect(() => {
    if (isFocused) resumeAll();
    else if (millisecondsSince(openerRef.current?.startedAt ?? 0) > MAX_OPENING_TIME) {
      openerRef.current = undefined;
    }
  }, [isFocused]);

  return async (request: DeferrableRequest, ...replies: Reply[]) =>
    settle(request.name, await handleRequest(request), replies);
}
