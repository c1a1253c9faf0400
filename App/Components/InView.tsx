import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { type HostInstance, type StyleProp, View, type ViewStyle } from 'react-native';
import { observeFullVisibility } from '@/Platform/Display/fullVisibility';

type Props = {
  /** Called once after mounting, then each time the visibility changes. */
  onChange: (isInView: boolean) => void;
  /** Pass false on a covered screen, because phones measure an active view ten times a second. */
  isActive?: boolean;
  /** If true, a view that is clipped at the left edge of the window still counts as visible. */
  allowClippedStart?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** Calls `onChange` with true when the children are completely visible in the window, otherwise with false. */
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
