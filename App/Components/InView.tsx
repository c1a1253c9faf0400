import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { type HostInstance, type StyleProp, View, type ViewStyle } from 'react-native';
import { watchInWindow } from '@/Platform/inWindow';

type Props = {
  /** Told soon after the watching begins, and whenever the answer changes. */
  onChange: (isInView: boolean) => void;
  /** On phones watching costs ten measurements a second: false once the answer is known, or nobody sees the page. */
  isActive?: boolean;
  /** What a row has scrolled half out on the left still counts; at the right edge it does not yet. */
  mayBeginOutside?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** Watches whether all of its content lies inside the window. */
export function InView({ onChange, isActive = true, mayBeginOutside, style, children }: Props) {
  const view = useRef<HostInstance>(null);
  const last = useRef<boolean>(undefined);
  const report = useEffectEvent((isInView: boolean) => {
    if (isInView === last.current) return;
    last.current = isInView;
    onChange(isInView);
  });

  useEffect(() => {
    if (!isActive || !view.current) return;
    last.current = undefined;
    return watchInWindow(view.current, (isInView) => report(isInView), mayBeginOutside);
  }, [isActive, mayBeginOutside]);

  return (
    <View ref={view} collapsable={false} style={style}>
      {children}
    </View>
  );
}
