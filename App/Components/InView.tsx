import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { type HostInstance, type StyleProp, View, type ViewStyle } from 'react-native';
import { measureInWindow } from '@/Platform/inWindow';

type Props = {
  /** Told soon after each drawing, and whenever the answer changes. */
  onChange: (isInView: boolean) => void;
  /** Watching costs a measurement ten times a second: false once the answer is known. */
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
    last.current = undefined;
  });
  useEffect(() => {
    if (!isActive) return;
    const timer = setInterval(() => {
      const tell = (isInView: boolean) => report(isInView);
      if (view.current) measureInWindow(view.current, tell, mayBeginOutside);
    }, 100);
    return () => clearInterval(timer);
  }, [isActive, mayBeginOutside]);

  return (
    <View ref={view} collapsable={false} style={style}>
      {children}
    </View>
  );
}
