import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { pressEscape } from '../Input/backButton.web';
import { useUserGesture } from '../Input/useUserGesture';
import { randomUUID } from '../uuid';

/** For the `iframe` that shows a stranger's page: hears the page, and knows whether the reader has just touched it. */
export function useFrame(
  html: string,
  onMessage: (data: unknown, takeTouch: () => boolean) => void,
) {
  const ref = useRef<HTMLIFrameElement>(null);
  const [password] = useState(randomUUID);
  const { recordTouch, consumeTouch } = useUserGesture();
  const take = useEffectEvent(({ source, data }: MessageEvent<unknown>) => {
    if (!source || source !== ref.current?.contentWindow) return;
    if (data === password) recordTouch();
    else if (data === escapeOf(password)) pressEscape();
    else onMessage(data, consumeTouch);
  });
  useEffect(() => {
    const listen = (message: MessageEvent) => take(message);
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, []);
  return { ref, srcDoc: `<!doctype html><script>${touchTeller(password)}</script>${html}` };
}

/** What the app hears when the reader presses the key in a frame. */
export const escapeOf = (password: string) => `${password} Escape`;

/**
 * Tells the app of touches and of the Escape key, which stay in the frame. It runs before the page's own
 * scripts and is gone when they start: they learn no password and can play no touch.
 */
export const touchTeller = (password: string) => `{
  const touch = parent.postMessage.bind(parent, "${password}", "*");
  const escape = parent.postMessage.bind(parent, "${escapeOf(password)}", "*");
  addEventListener("pointerup", ({ isTrusted }) => { if (isTrusted) touch() }, true);
  // What has no pointer is a key's. Any other click has been told.
  addEventListener("click", ({ isTrusted, pointerId }) => { if (isTrusted && pointerId < 0) touch() }, true);
  addEventListener("keydown", ({ isTrusted, isComposing, key }) => {
    if (!isTrusted || isComposing || key !== "Escape") return;
    const at = document.activeElement;
    if (at?.matches(":read-write")) at.blur();
    else escape();
  }, true);
  document.currentScript.remove();
}`;
