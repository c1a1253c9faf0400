import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { type HostInstance, type StyleProp, View, type ViewStyle } from 'react-native';
import { observeFullVisibility } from '@/Platform/Display/fullVisibility';

type Props = {
  /** Called once after mounting, then each time the visibility changes. */
  onChange: (isInView: boolean) => void;
  /**
   * If false, `onChange` is not called. Use this when the result is not needed, for example on a covered
   * screen: phones measure an active view ten times a second.
   */
  isActive?: boolean;
  /**
   * If true, a view that is clipped at the left edge of the window also counts as visible.
   */
  allowClippedStart?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** Calls `onChange` when the children become completely visible in the window, and when they no longer are. */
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
