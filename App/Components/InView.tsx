import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { type HostInstance, type StyleProp, View, type ViewStyle } from 'react-native';
import { measureInWindow } from '@/Platform/inWindow';

type Props = {
  /** Told soon after each drawing, and whenever the answer changes. */
  onChange: (isInView: boolean) => void;
  /** Watching costs a measurement ten times a second: false once the answer is known. */
  isActive?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** Watches whether all of its content lies inside the window. */
export function InView({ onChange, isActive = true, style, children }: Props) {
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
      if (view.current) measureInWindow(view.current, (isInView) => report(isInView));
    }, 100);
    return () => clearInterval(timer);
  }, [isActive]);

  return (
    <View ref={view} collapsable={false} style={style}>
      {children}
    </View>
  );
}
