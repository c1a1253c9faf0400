import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type * as phone from './embeddedFragment';
import { firstHeight, keepHeight } from './pageHeights';

export const EmbeddedFragment: typeof phone.EmbeddedFragment = ({
  html,
  title,
  width,
  height = 0,
  scrollEnabled = true,
  onLink,
}) => {
  const frame = useRef<HTMLIFrameElement>(null);
  const [ownHeight, setOwnHeight] = useState(() => firstHeight(html, height));
  const listen = useEffectEvent(({ source, data }: MessageEvent) => {
    if (!source || source !== frame.current?.contentWindow) return;
    if (Number(data?.height) > 0) setOwnHeight(keepHeight(html, Number(data.height)));
    // A script in the frame could say that too: only a touch opens something.
    const isTouched = navigator.userActivation.isActive;
    if (isTouched && /^https?:/.test(data?.link)) onLink?.(data.link);
  });
  // A frame keeps the browser as long as all the text around it, which comes first.
  const [isDue, setDue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(setDue, 0, true);
    return () => clearTimeout(timer);
  }, []);
  useEffect(() => {
    addEventListener('message', listen);
    return () => removeEventListener('message', listen);
  }, []);
  const size = { width, height: ownHeight };
  if (!isDue) return <div style={size} />;
  return (
    <iframe
      ref={frame}
      title={title}
      srcDoc={`${html}${script(onLink !== undefined)}`}
      sandbox="allow-scripts"
      allow="autoplay"
      scrolling={scrollEnabled ? undefined : 'no'}
      style={{ ...size, display: 'block', border: 0 }}
    />
  );
};

/** As the phones' web view does by itself: tells the height, and hands on the links when somebody takes them. */
const script = (handsLinksOn: boolean) => `<script>
  new ResizeObserver(() =>
    parent.postMessage({ height: document.documentElement.offsetHeight }, '*')
  ).observe(document.documentElement);
  ${
    handsLinksOn &&
    `addEventListener('click', (event) => {
    const link = event.target.closest('a[href]')?.href;
    if (!/^https?:/.test(link)) return;
    event.preventDefault();
    parent.postMessage({ link }, '*');
  });`
  }
</script>`;

({ EmbeddedFragment }) satisfies typeof phone;
