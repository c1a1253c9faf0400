import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { handleEscapeKey } from '../Input/backButton.web';
import { useUserActivation } from '../Input/useUserActivation';
import { randomUUID } from '../uuid';

/** Returns props for an `iframe` with third-party HTML. `consumeTouch` returns true right after a touch. */
export function useIframe(
  html: string,
  onMessage: (data: unknown, consumeTouch: () => boolean) => void,
) {
  const ref = useRef<HTMLIFrameElement>(null);
  const [messageSecret] = useState(randomUUID);
  const { recordTouch, consumeTouch } = useUserActivation();
  const onWindowMessage = useEffectEvent(({ source, data }: MessageEvent<unknown>) => {
    if (!source || source !== ref.current?.contentWindow) return;
    if (data === messageSecret) recordTouch();
    else if (data === getEscapePressedMessage(messageSecret)) handleEscapeKey();
    else onMessage(data, consumeTouch);
  });
  useEffect(() => {
    const listen = (message: MessageEvent) => onWindowMessage(message);
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, []);
  return {
    ref,
    srcDoc: `<!doctype html><script>${createUserInputReportingScript(messageSecret)}</script>${html}`,
  };
}

/** The message that the iframe sends when the user presses the Escape key. */
export const getEscapePressedMessage = (messageSecret: string) => `${messageSecret} Escape`;

/**
 * Returns a script that reports touches and the Escape key in the iframe, which the app can't observe.
 * - Each message contains a secret, so that the page's own scripts can't fake a touch.
 * - The script runs first and removes itself, so that the page can't read the secret.
 */
export const createUserInputReportingScript = (messageSecret: string) => `{
  const touch = parent.postMessage.bind(parent, "${messageSecret}", "*");
  const escape = parent.postMessage.bind(parent, "${getEscapePressedMessage(messageSecret)}", "*");
  addEventListener("pointerup", ({ isTrusted }) => { if (isTrusted) touch() }, true);
  // Only report clicks from the keyboard here. The pointerup listener reports all other clicks.
  addEventListener("click", ({ isTrusted, pointerId }) => { if (isTrusted && pointerId < 0) touch() }, true);
  addEventListener("keydown", ({ isTrusted, isComposing, key }) => {
    if (!isTrusted || isComposing || key !== "Escape") return;
    const at = document.activeElement;
    if (at?.matches(":read-write")) at.blur();
    else escape();
  }, true);
  document.currentScript.remove();
}`;
