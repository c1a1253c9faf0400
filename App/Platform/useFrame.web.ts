import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTouch } from './useTouch';
import { randomUUID } from './uuid';

/** For the `iframe` that shows a stranger's page: hears the page, and says whether the reader has just touched it. */
export function useFrame(html: string, onMessage: (data: unknown, isTouched: boolean) => void) {
  const ref = useRef<HTMLIFrameElement>(null);
  const [password] = useState(randomUUID);
  const { touch, isTouched } = useTouch();
  const take = useEffectEvent(({ source, data }: MessageEvent<unknown>) => {
    if (!source || source !== ref.current?.contentWindow) return;
    if (data === password) touch();
    else onMessage(data, isTouched());
  });
  useEffect(() => {
    const listen = (message: MessageEvent) => take(message);
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, []);
  return { ref, srcDoc: `<!doctype html><script>${touchTeller(password)}</script>${html}` };
}

/**
 * Tells the app of touches, which stay in the frame. It runs before the page's own scripts and is gone when
 * they start: they learn no password and can play no touch.
 */
export const touchTeller = (password: string) => `{
  const touch = parent.postMessage.bind(parent, "${password}", "*");
  for (const type of ["pointerup", "click"])
    addEventListener(type, ({ isTrusted }) => { if (isTrusted) touch() }, true);
  document.currentScript.remove();
}`;
