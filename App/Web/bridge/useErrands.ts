import { useEffect, useEffectEvent, useRef } from 'react';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useScreen } from '@/Navigation/useNavigation';
import { useStore } from '@/Store/hooks';
import { type Answer, type Held, refused } from './requests';

type Errand = {
  /** Until the reader is back, all of one name are one errand. */
  name: string;
  isQuiet?(): boolean | Promise<boolean>;
  /** Asked when he is back: the page may be another one by then, and have lost what it was allowed. */
  isStillGranted(): Promise<boolean>;
  run(): Given | Promise<Given>;
};
type Given = Answer | Held;
type Reply = (answer: Answer) => void;

/** A page can ask without end: the oldest is forgotten. */
const MOST = 20;

/** In milliseconds. Until then the screen that lay over the page is still to be seen. */
export const SLIDING_AWAY = 600;

/**
 * Does what a page asks for. What would call the reader away from another screen waits until he is back, and so do
 * answers that he has to bring from one.
 */
export function useErrands() {
  const { getState } = useStore();
  const { key } = useScreen();
  const isSeen = useIsScreenFocused();
  const waiting = useRef<ReadonlyMap<string, Held & { replies: readonly Reply[] }>>(new Map());
  /** What may have led him away. */
  const last = useRef<{ name: string; given: Given }>(undefined);

  const begin = async (errand: Errand): Promise<Given> => {
    const { name } = errand;
    const isQuiet = await errand.isQuiet?.();
    if (!isQuiet && getState().navigation.currentRouteKey !== key) {
      // Some pages ask twice for one tap. The second time must not lead him away again.
      return last.current?.name === name ? last.current.given : { onReturn: () => resume(errand) };
    }
    const given = await errand.run();
    if (!isQuiet) last.current = { name, given };
    return given;
  };
  /** One after the other: each may lead him away again, and the rest waits on. */
  const turn = useRef(Promise.resolve());
  const resume = async (errand: Errand) => {
    turn.current = turn.current.then(
      () => new Promise((resolve) => setTimeout(resolve, SLIDING_AWAY)),
    );
    await turn.current;
    return (await errand.isStillGranted()) ? begin(errand) : refused;
  };

  const settle = (name: string, given: Given | undefined, replies: readonly Reply[]) => {
    if (!given) return;
    if (!('onReturn' in given)) {
      for (const reply of replies) reply(given);
      return;
    }
    const others = [...waiting.current].filter(([other]) => other !== name);
    const all = [...(waiting.current.get(name)?.replies ?? []), ...replies];
    const held = { ...given, replies: all.slice(-MOST) };
    waiting.current = new Map([...others.slice(1 - MOST), [name, held]]);
  };

  const goOn = useEffectEvent(() => {
    const held = waiting.current;
    waiting.current = new Map();
    last.current = undefined;
    for (const [name, { onReturn, replies }] of held) {
      void (async () => settle(name, await onReturn(), replies))();
    }
  });
  useEffect(() => {
    if (isSeen) goOn();
  }, [isSeen]);

  return async (errand: Errand, ...replies: Reply[]) =>
    settle(errand.name, await begin(errand), replies);
}
