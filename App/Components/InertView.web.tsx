import { memo, useLayoutEffect, useRef } from 'react';
import { type HostInstance, View } from 'react-native';
import { makeInert } from '@/Platform/Accessibility/inert.web';
import type * as phone from './InertView';

/** A browser brings what its Tab key reaches into sight: from a list's end it would turn the page. */
export const InertView = memo(({ isInert, ...view }: phone.InertViewProps) => {
  const ref = useRef<HostInstance>(null);
  useLayoutEffect(() => {
    // Here a view is its element.
    if (isInert) return makeInert(ref.current as unknown as HTMLElement);
  }, [isInert]);
  return <View ref={ref} aria-hidden={isInert} {...view} />;
});

({ InertView }) satisfies typeof phone;
