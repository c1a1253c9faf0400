import { useEffect, useState } from 'react';
import type * as phone from './embeddedFragment';
import { firstHeight, keepHeight } from './pageHeights';
import { useFrame } from './useFrame.web';

export const EmbeddedFragment: typeof phone.EmbeddedFragment = ({
  html,
  title,
  width,
  height = 0,
  scrollEnabled = true,
  onLink,
}) => {
  const [ownHeight, setOwnHeight] = useState(() => firstHeight(html, height));
  const frame = useFrame(`${html}${script(onLink !== undefined)}`, (data, isTouched) => {
    const { height, link } = Object(data) as { height?: unknown; link?: unknown };
    if (Number(height) > 0) setOwnHeight(keepHeight(html, Number(height)));
    // A script of the page could say that too: only a touch opens something.
    if (isTouched && /^https?:/.test(String(link))) onLink?.(String(link));
  });
  // A frame keeps the browser as long as all the text around it, which comes first.
  const [isDue, setDue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(setDue, 0, true);
    return () => clearTimeout(timer);
  }, []);
  const size = { width, height: ownHeight };
  if (!isDue) return <div style={size} />;
  return (
    <iframe
      {...frame}
      title={title}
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
