import { memo, useLayoutEffect, useRef } from 'react';
import { type HostInstance, View } from 'react-native';
import type * as phone from './Page';

/** A browser brings what its Tab key reaches into sight: from a list's end it would turn the page. */
export const Page = memo(({ isHidden, ...view }: phone.PageProps) => {
  const ref = useRef<HostInstance>(null);
  useLayoutEffect(() => {
    if (!isHidden) return;
    // Here a view is its element.
    const page = ref.current as unknown as HTMLElement;
    const { activeElement } = document;
    page.inert = true;
    return () => {
      page.inert = false;
      // Whoever works with the keyboard goes on where he was.
      if (page.contains(activeElement) && activeElement instanceof HTMLElement)
        activeElement.focus({ preventScroll: true });
    };
  }, [isHidden]);
  return <View ref={ref} aria-hidden={isHidden} {...view} />;
});

({ Page }) satisfies typeof phone;
