import { memo, useLayoutEffect, useRef } from 'react';
import { type HostInstance, View } from 'react-native';
import { putOutOfReach } from '@/Platform/outOfReach.web';
import type * as phone from './Hideable';

/** A browser brings what its Tab key reaches into sight: from a list's end it would turn the page. */
export const Hideable = memo(({ isHidden, ...view }: phone.HideableProps) => {
  const ref = useRef<HostInstance>(null);
  useLayoutEffect(() => {
    // Here a view is its element.
    if (isHidden) return putOutOfReach(ref.current as unknown as HTMLElement);
  }, [isHidden]);
  return <View ref={ref} aria-hidden={isHidden} {...view} />;
});

({ Hideable }) satisfies typeof phone;
