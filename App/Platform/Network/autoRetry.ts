import { useEffect, useEffectEvent, useRef } from 'react';
import { onNetworkChange } from './network';

/*
 * What broke off with the network comes back with it. The phone may never have called itself offline: the
 * next answer that arrives, whatever it says, tells that the network is back.
 */

type Missing = {
  ask: () => void;
  /** The next answer may bring this one along. It does so once. */
  isHopeful: boolean;
};

const missing = new Set<Missing>();

/** An answer has come from the network. */
export function reportNetworkResponse() {
  for (const one of [...missing].filter(({ isHopeful }) => isHopeful)) {
    one.isHopeful = false;
    one.ask();
  }
}

/** In milliseconds. */
const FIRST_PAUSE = 2000;
const LONGEST_PAUSE = 10 * 60 * 1000;

/**
 * Asks for one thing until it comes; what it gives back ends that for now. What fails again is asked for after
 * ever longer pauses: pictures that don't exist and servers behind an ad blocker fail in the same way, for good.
 */
export function createAutoRetry() {
  const one: Missing = { ask() {}, isHopeful: true };
  let pause = FIRST_PAUSE;
  return (ask: () => void) => {
    let timer: ReturnType<typeof setTimeout>;
    const wait = () => {
      timer = setTimeout(one.ask, pause);
    };
    one.ask = () => {
      clearTimeout(timer);
      pause = Math.min(2 * pause, LONGEST_PAUSE);
      wait();
      ask();
    };
    missing.add(one);
    wait();
    return () => {
      clearTimeout(timer);
      missing.delete(one);
    };
  };
}

/** `ask` is called again for what has failed, until it is there. */
export function useAutoRetry(state: 'loading' | 'failed' | 'loaded', ask: () => void) {
  const comeback = useRef<ReturnType<typeof createAutoRetry>>(undefined);
  const askAgain = useEffectEvent(ask);
  useEffect(() => {
    if (state === 'loaded') comeback.current = undefined;
    if (state !== 'failed') return;
    comeback.current ??= createAutoRetry();
    return comeback.current(() => askAgain());
  }, [state]);
}

onNetworkChange(({ isConnected }) => {
  if (!isConnected) return;
  for (const one of missing) one.isHopeful = true;
  reportNetworkResponse();
});
