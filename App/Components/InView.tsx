import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { type HostInstance, type StyleProp, View, type ViewStyle } from 'react-native';
import { observeFullVisibility } from '@/Platform/Display/fullVisibility';

type Props = {
  /** Told soon after the watching begins, and whenever the answer changes. */
  onChange: (isInView: boolean) => void;
  /** On phones watching costs ten measurements a second: false once the answer is known, or nobody sees the page. */
  isActive?: boolean;
  /** What a row has scrolled half out on the left still counts; at the right edge it does not yet. */
  allowClippedStart?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** Watches whether all of its content lies inside the window. */
export function InView({ onChange, isActive = true, allowClippedStart, style, children }: Props) {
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
    return observeFullVisibility(view.current, (isInView) => report(isInView), allowClippedStart);
  }, [isActive, allowClippedStart]);

  return (
    <View ref={view} collapsable={false} style={style}>
      {children}
    </View>
  );
}
