import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { type HostInstance, type StyleProp, View, type ViewStyle } from 'react-native';
import { observeFullVisibility } from '@/Platform/Display/fullVisibility';

type Props = {
  /** Called once after mounting, then each time the visibility changes. */
  onChange: (isInView: boolean) => void;
  /**
   * Set this to false if the result is no longer needed or the screen is covered: phones measure the view ten
   * times a second.
   */
  isActive?: boolean;
  /**
   * Also counts a view as visible if it is clipped at the left edge. At the right edge it must be complete.
   */
  allowClippedStart?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** Reports whether its content is completely visible in the window. */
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
