import { memo, useLayoutEffect, useRef } from 'react';
import { type HostInstance, View } from 'react-native';
import { makeInert } from '@/Platform/Accessibility/inert.web';
import type * as phone from './InertView';

/** Sets the HTML attribute `inert`. Otherwise the Tab key could scroll to an element on the next page. */
export const InertView = memo(({ isInert, ...view }: phone.InertViewProps) => {
  const ref = useRef<HostInstance>(null);
  useLayoutEffect(() => {
    // In browsers, the ref of a view is its DOM element.
    if (isInert) return makeInert(ref.current as unknown as HTMLElement);
  }, [isInert]);
  return <View ref={ref} aria-hidden={isInert} {...view} />;
});

({ InertView }) satisfies typeof phone;
